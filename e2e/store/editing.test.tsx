/*
 * Drives the compose screen against a simulated service and checks what becomes of unsaved words
 * when the app ends, when the post changes meanwhile, or when an answer gets lost. The tests share
 * `live`, the service, and `composer`, the signed-in screen; `restart` replaces the composer while
 * the service stays as it was, so what shows up later comes from what the device kept. The usual
 * path is open, write, end, start and open again, followed by a look at the form, at `around` for
 * messages, alerts and the leave guard, and at the posts of the service. Faults are set before the
 * step whose request they are meant for.
 */
import './mockAround';
import { PlannerViewApiService } from '@/api/publishServices';
import { drafts } from '@/core/drafts/drafts';
import { isAllOut } from '@/screens/compose/sending/createPosts';
import type { ComposeRouteParams } from '@/shared/compose/initializer';
import { entityOf } from '../../service/families/entities';
import { CREATE, HELD, STORED_POST } from '../composing/staging';
import { answer, around, beginAfresh } from './around';
import { type OpenComposer, startComposer } from './composer';
import { type Live, startLive } from './live';

const FORM = 'composeFormSn.instagram';
const NOTICE = 'Your unsaved changes from earlier are back.';
const SAVE = 'PUT /v1/publish_posts/*';
const COPY: ComposeRouteParams = { mode: 'duplicatePost', param: STORED_POST };
/** After this the composer has kept what was written, and asked for previews. */
const REST_MS = 4_000;

let live: Live;
let composer: OpenComposer;

/**
 * Reassigns the shared `composer`, so the helpers below, which read that variable when called,
 * work on the newest one.
 */
const start = async (name = 'aiko') => {
  composer = await startComposer(live, `${name}@hoshino.example`, 'space_world');
};
/**
 * Without a name it is aiko who comes back, whoever was signed in before: `restart('emma')`
 * followed by `restart()` ends with aiko again.
 */
const restart = async (name?: string) => {
  await composer.end();
  await start(name);
};
/**
 * Looked up anew at each call, so an expectation sees what the service holds at that moment and
 * not what it held when the test began.
 */
const post = () => live.world.posts.get(STORED_POST)!;
const open = () => composer.open({ mode: 'postId', param: STORED_POST });
const form = () => composer.page!.form;
/**
 * Passes the former value along with the new one, which differs in its text alone. The rest
 * afterwards is part of the step: a test that ends the app right after the change would otherwise
 * end it before the words were kept.
 */
const write = (text: string, field: 'composeFormSn.instagram' | 'composeFormSn.twitter' = FORM) =>
  composer.does(() => form().merge(field, form().get(field), { ...form().get(field), text }), REST_MS);
const writeNew = (text: string) =>
  composer.does(() => form().set('composeFormGlobal', { ...form().get('composeFormGlobal'), text }), REST_MS);
/** Its place is taken then. */
const writeUnsent = async () => {
  await composer.open();
  await writeNew('Unsent');
  // Closed without saving or discarding, so the words stay behind as a draft and a copy opened
  // later has to be kept beside them.
  await composer.close();
};
const save = () => composer.does(composer.page!.onSubmit, REST_MS);
const leave = async () => {
  // The guard exists only while there is something to lose. Calling it raises the question that
  // the next line answers.
  around.onLeave?.();
  await composer.does(() => answer('Discard'));
  await composer.close();
};
/** A colleague, while nobody looks. */
const correct = (text: string) => {
  // The new updatedAt makes the post count as touched even where the text is the same; one test
  // below passes the present text to get exactly that.
  Object.assign(post(), { content: { ...post().content, text }, updatedAt: new Date().toISOString() });
};

beforeEach(async () => {
  await beginAfresh();
  live = await startLive();
  await start();
});
afterEach(async () => {
  // The composer ends first, since it talks to the service that the next line shuts down.
  await composer.end();
  await live.end();
});

it('all that was changed of a post waits for whoever comes back after the app has ended', async () => {
  await open();
  // Schedule, approval, visibility and an Instagram option change along with the text, so a draft
  // that kept the words alone would fail the comparison further down.
  await composer.does(() => {
    const scheduler = { type: 'SCHEDULED', scheduled: '2030-03-01T10:00:00.000Z', additionalTimes: [] };
    form().set('schedulerExtras', { scheduler } as never);
    form().set('approval', { type: 'USERS', users: ['emma'], suppressNotification: false });
    form().set('visibility', { visibleToAll: false, userOrGroupIds: [] });
    form().set('instagramExtras', { ...form().get('instagramExtras'), disableComments: true });
  });
  await write('Better words');
  // The icon is blanked here and in the comparison below, so it takes no part in it.
  const changed = { ...form().value, icon: undefined };
  expect(around.messages).toEqual([]);
  // Once more, before anything else was changed.
  for (const _time of [1, 2]) {
    // The second round restarts without a new edit in between, which shows that opening a draft
    // does not use it up.
    await restart();
    await open();
    // The round trip through JSON drops keys whose value is undefined, so a key that is missing
    // and one that is set to undefined count as equal.
    expect(JSON.parse(JSON.stringify({ ...form().value, icon: undefined }))).toEqual(
      JSON.parse(JSON.stringify(changed)),
    );
  }
  // One notice for each of the two reopenings, and none from the first opening, as the check
  // before the loop shows.
  expect(around.messages).toEqual([NOTICE, NOTICE]);
  await save();
  expect(around).toMatchObject({ alert: undefined, isLeft: true });
  expect(post()).toMatchObject({ content: { text: 'Better words' }, approval: { type: 'USERS' } });
});

it.each<[string, () => Promise<unknown>]>([
  ['saved', save],
  [
    'saved, although the app ended before the answer',
    async () => {
      // The service carries the change out but holds its answer back, so the app ends without
      // having heard of the success. The next start has to find out that the kept words are
      // already in the post.
      live.control.fault({ request: SAVE, times: 1, wait: true, isCarriedOut: true });
      await save();
    },
  ],
  [
    'let go, after a restart',
    async () => {
      await restart();
      await open();
      await leave();
    },
  ],
  [
    'taken back, after a restart',
    async () => {
      await restart();
      await open();
      // Writing the text that the service has makes the form equal to the post again, which has to
      // end the draft just as discarding does.
      await write(post().content.text);
    },
  ],
  ['written by somebody else', () => restart('emma')],
])('nothing comes back of a change that was %s', async (_how, end) => {
  await open();
  await write('Better words');
  // In the last row this signs in emma, and the restart below brings aiko back. The words have to
  // be gone even for the one who wrote them, once somebody else has used the app in between.
  await end();
  await restart();
  // The rows that reopen the post get a notice of their own. Clearing the list leaves what the
  // last opening says.
  around.messages = [];
  await open();
  // Compared with the post as it is now: 'Better words' in the rows that saved, the former text in
  // the others.
  expect(form().get(FORM).text).toBe(post().content.text);
  expect(around).toMatchObject({ messages: [], onLeave: undefined });
});

it('what colleagues did since is asked about, also when nobody can look; their labels stay anyway', async () => {
  await open();
  await write('Better words');
  await composer.end();
  // The label is added while no composer runs, so the draft was written without knowledge of it.
  // Saving must not put the older labels back.
  entityOf(live.world, STORED_POST).taggings = [{ id: 'tagging', tagId: 'tag_spring' }];
  // Same text, new time: the post was touched, but no words of a colleague are at stake, so the
  // save below has to pass without a question.
  correct(post().content.text);
  await start();
  await open();
  await save();
  expect(around).toMatchObject({ alert: undefined, isLeft: true });
  expect(entityOf(live.world, STORED_POST).taggings).toMatchObject([{ tagId: 'tag_spring' }]);

  await open();
  await write('Even better words');
  await composer.end();
  correct('Words of a colleague');
  await start();
  await open();
  expect(form().get(FORM).text).toBe('Even better words');
  // Without `times` the reads go on failing, so the composer cannot fetch the post again when it
  // saves. It has to ask nevertheless, because the colleague's words would be replaced.
  live.control.fault({ request: 'GET /v1/publish_posts/*', status: 503 });
  await composer.does(composer.page!.onSubmit, 20_000);
  expect(around.alert?.title).toBe('Post has changed');
  // The colleague's text is still there while the question is open; only the answer 'Replace' lets
  // the change through.
  expect(post().content.text).toBe('Words of a colleague');
  await composer.does(() => answer('Replace'), REST_MS);
  expect(post().content.text).toBe('Even better words');
});

it('pictures come back, except those that are gone or were still going up', async () => {
  await open();
  const { medias = [] } = form().get(FORM);
  // Picks a medium that the post does not have yet, as adding one it already has would prove
  // nothing.
  const { id } = live.world.medias.find((medium) => !medias.includes(medium.id))!;
  for (const medium of [id, 'gone', 'upload-1'])
    await composer.does(() => form().addMedia(FORM, medium), REST_MS);
  await restart();
  await open();
  // If the post had [a], the form was given id, 'gone' and 'upload-1' in turn and comes back as
  // [a, id], in the same order as before.
  expect(form().get(FORM).medias).toEqual([...medias, id]);
});

it('the title of a link is a member’s words, too', async () => {
  // A post of its own on a Facebook channel, spread from the stored one so that the remaining
  // fields are filled.
  const linked = live.world.posts.add({
    ...post(),
    id: 'post_linked',
    channelId: 'ch_facebook_bristol',
    content: { text: 'Come and see', medias: [], link: 'https://hoshino.example/shop', facebookOptions: {} },
  });
  // The additional rest lets the details of the link arrive, which `card` needs: it takes the
  // first entry without checking that there is one.
  const openLinked = async () => {
    await composer.open({ mode: 'postId', param: linked.id });
    await composer.does(() => {}, REST_MS);
  };
  const facebook = 'composeFormSn.facebook';
  const card = () => form().get(facebook).linkSettingsExtras![0]!;
  await openLinked();
  // The service has told what the link shows.
  expect(form().isChanged).toBe(false);
  // Replaces the title and keeps whatever else the service told about the link, so the title is
  // the one difference that the form can notice.
  const linkSettings = { ...card().linkSettings, title: 'Our shop' };
  const changed = { ...form().get(facebook), linkSettingsExtras: [{ ...card(), linkSettings }] };
  await composer.does(() => form().merge(facebook, form().get(facebook), changed), REST_MS);
  // The guard shows that the title alone counts as an unsaved change, whereas the details filled
  // in by the service did not.
  expect(around.onLeave).toBeDefined();
  await restart();
  await openLinked();
  expect(card().linkSettings?.title).toBe('Our shop');
  // Carried out, but not answered before the app ends. The draft has to be recognised as saved by
  // its title too, or the last opening would bring a notice.
  live.control.fault({ request: SAVE, times: 1, wait: true, isCarriedOut: true });
  await save();
  await restart();
  around.messages = [];
  await openLinked();
  expect(card().linkSettings?.title).toBe('Our shop');
  expect(around).toMatchObject({ messages: [], onLeave: undefined });
});

it.each([
  ['published at once', { scheduler: { type: 'NOW' } }],
  [
    'planned anew',
    { scheduler: { type: 'SCHEDULED', scheduled: '2030-03-01T10:00:00.000Z', additionalTimes: [] } },
  ],
  ['as it was', undefined],
])('a change is no failure when only its answer was lost: %s', async (_how, schedulerExtras) => {
  await open();
  // The row without a schedule changes the text instead, so the post keeps the time it had.
  if (schedulerExtras) await composer.does(() => form().set('schedulerExtras', schedulerExtras as never));
  else await write('Better words');
  await composer.does(() => {}, REST_MS);
  // Here the answer is lost for good while the app runs on, unlike the held answers above. The
  // composer has to find out by itself that the change went through, and leave without an alert.
  live.control.fault({ request: SAVE, drop: true, isCarriedOut: true });
  await save();
  expect(around).toMatchObject({ alert: undefined, isLeft: true });
  // A single entry means that the service carried the change out once and was not made to repeat
  // it.
  expect(entityOf(live.world, STORED_POST).stories.filter(({ type }) => type === 'postUpdated')).toHaveLength(
    1,
  );
});

/**
 * Reduces a failure to its name, taken from the first words, and to the params of the page it
 * leads to.
 */
const failures = () => drafts.errands.failures.map(({ name, page }) => [name, page.params]);

it.each<[string, ComposeRouteParams, string]>([
  ['a change', { mode: 'postId', param: STORED_POST }, SAVE],
  ['a copy beside an unsent post', COPY, CREATE],
])(
  '%s that fails behind its page is told by its first words, and waits where these lead',
  async (_what, params, request) => {
    await writeUnsent();
    await composer.open(params);
    await write('Better words');
    // The refusal takes a second, which leaves time to close the page first. After `times: 1` the
    // service accepts again.
    live.control.fault({ request, status: 422, wait: 1_000, times: 1 });
    await composer.does(composer.page!.onSubmit);
    // It is on its way: nobody asks whether to let it go.
    expect(around.onLeave).toBeUndefined();
    await composer.close();
    // Lets the refusal arrive while no page is open, so it can be told only through the list of
    // failures.
    await composer.does(() => {}, REST_MS);
    expect(failures()).toMatchObject([['Better words', params]]);
    await composer.open(params);
    expect(form().get(FORM).text).toBe('Better words');
    // Opening the page that a failure leads to takes it off the list, as its words are on the
    // screen again.
    expect(failures()).toEqual([]);
  },
);

/** What the service has of these words. */
const countPosts = (text: string) => live.world.posts.where(({ content }) => content.text === text).length;

it('what was changed of a post whose channel is gone by now goes on as a copy, also when that is back', async () => {
  await open();
  await write('Better words');
  await composer.end();
  const channel = live.world.channels.find(({ id }) => id === post().channelId)!;
  const { spaceIds } = channel;
  // Moving the channel to another space takes it away from 'space_world', where the member works.
  channel.spaceIds = ['space_tokyo'];
  const { text } = post().content;
  await start();
  await open();
  expect(around.messages).toEqual([NOTICE]);
  // Without a postId the form no longer edits the stored post, so saving creates a new one.
  expect(composer.page).toMatchObject({ isOpening: false, postId: null });
  expect(form().get('composeFormGlobal').text).toBe('Better words');
  await composer.does(() => form().set('socialProfiles', ['ch_facebook_bristol']), REST_MS);
  await composer.end();
  // The channel returns after the draft has become a copy. It must stay one: the stored post keeps
  // its former text and exactly one other post has 'Better words'.
  channel.spaceIds = spaceIds;
  await start();
  await open();
  await save();
  expect([post().content.text, countPosts('Better words')]).toEqual([text, 1]);
});

it('the copy of a thread waits in the same way, also when no other post does', async () => {
  const copy: ComposeRouteParams = { mode: 'duplicatePost', param: 'thread_en' };
  await composer.open(copy);
  // Written through the Twitter form and found again in the first entry of the thread, so the two
  // have to be kept in step across the restart.
  await write('Better words', 'composeFormSn.twitter');
  await restart();
  await composer.open(copy);
  expect(form().get('twitterThreads')[0]?.composeBase.text).toBe('Better words');
});

it('a copy beside an unsent post waits for whoever copies the same again after the app has ended', async () => {
  await writeUnsent();
  await composer.open(COPY);
  await write('Copied words');
  await restart();
  // The place of the unsent post is free by now.
  await composer.open();
  // Emptying the unsent post gives up its draft. The copy was kept while that place was taken, and
  // has to be found although it is free now.
  await writeNew('');
  await composer.close();
  await composer.open(COPY);
  expect(form().get(FORM).text).toBe('Copied words');
  expect(around.messages).toEqual([NOTICE]);
  await save();
  expect(countPosts('Copied words')).toBe(1);
  await composer.close();
  around.messages = [];
  // The copy has gone out, so copying the same post again begins with the post's own text and
  // without a notice.
  await composer.open(COPY);
  expect(form().get(FORM).text).toBe(post().content.text);
  expect(around.messages).toEqual([]);
});

it.each([true, false])(
  'a copy that was on its way when the app ended goes out once: %s',
  async (isCarriedOut) => {
    await writeUnsent();
    await composer.open(COPY);
    await write('Copied words');
    live.control.fault({ request: CREATE, times: 1, wait: true, isCarriedOut });
    await save();
    await restart();
    await composer.open(COPY);
    // If the first request was carried out, the kept words are done with and a new copy shows the
    // text of the post. If not, they come back and have to be sent by the save below. Either way
    // one post has them in the end.
    expect(form().get(FORM).text).toBe(isCarriedOut ? post().content.text : 'Copied words');
    if (!isCarriedOut) await save();
    expect(countPosts('Copied words')).toBe(1);
  },
);

it.each(['Copied words', undefined])(
  'a copy does not go out twice when nobody could tell how it ended: %s',
  async (words) => {
    await writeUnsent();
    await composer.open(COPY);
    if (words) await write(words);
    const text = words ?? post().content.text;
    // The unchanged copy has the same text as its original, which is already counted here. Hence
    // the check for one more than before instead of for exactly one.
    const before = countPosts(text);
    live.control.fault({ request: CREATE, times: 1, wait: 1_000, drop: true, isCarriedOut: true });
    // With these requests failing as well, the app cannot find out whether the copy exists, and
    // has to report a failure although the post is out.
    live.control.fault({ request: HELD, status: 503 });
    await composer.does(composer.page!.onSubmit);
    await composer.close();
    await composer.does(() => {}, 60_000);
    expect(failures()).toHaveLength(1);
    await composer.open(COPY);
    live.control.release(HELD);
    // Now the service can tell, and the second attempt has to end well without creating another
    // post.
    await save();
    expect(around).toMatchObject({ alert: undefined, isLeft: true });
    expect(countPosts(text)).toBe(before + 1);
  },
);

it.each([true, false])(
  'whether a post without a draft is out can be told after a restart: %s',
  async (isCarriedOut) => {
    // With that place taken, the planned post below goes out without a draft, so after the restart
    // there are no kept words to judge it by.
    await writeUnsent();
    await composer.open({ mode: 'time', param: { time: '2030-03-01T10:00:00.000Z' } });
    await composer.does(() => form().set('socialProfiles', ['ch_facebook_bristol']));
    await writeNew('Planned words');
    live.control.fault({ request: CREATE, times: 1, wait: true, isCarriedOut });
    await save();
    await restart();
    // From here on the device tells of them.
    await composer.does(() => drafts.errands);
    // The defaults turn an empty list into no posts, so the expectation at the end fails with a
    // clear count instead of an exception here.
    const [{ posts = [] } = {}] = drafts.errands.interrupted;
    const services = { plannerViewApi: composer.container.get(PlannerViewApiService) };
    let isOut: boolean | undefined;
    await composer.does(() => {
      // If no answer comes, `isOut` stays undefined and matches neither of the two cases.
      isAllOut(services, 'space_world', posts).subscribe((answer) => {
        isOut = answer;
      });
    });
    expect([posts.length, isOut]).toEqual([1, isCarriedOut]);
  },
);
