import './mockAround';
import Storage from '@react-native-async-storage/async-storage';
import { PlannerViewApiService } from '@/api/publishServices';
import { drafts } from '@/core/drafts/drafts';
import { isAllOut } from '@/screens/compose/sending/createPosts';
import { entityOf } from '../../service/families/entities';
import { STORED_POST } from '../composing/staging';
import { answer, around } from './around';
import { type OpenComposer, startComposer } from './composer';
import { type Live, startLive } from './live';

const FORM = 'composeFormSn.instagram';
const NOTICE = 'Your unsaved changes from earlier are back.';
const SAVE = 'PUT /v1/publish_posts/*';
/** After this the composer has kept what was written, and asked for previews. */
const REST_MS = 4_000;

let live: Live;
let composer: OpenComposer;

const start = async (name = 'aiko') => {
  composer = await startComposer(live, `${name}@hoshino.example`, 'space_world');
};
const restart = async (name?: string) => {
  await composer.end();
  await start(name);
};
const post = () => live.world.posts.get(STORED_POST)!;
const open = () => composer.open({ mode: 'postId', param: STORED_POST });
const form = () => composer.page!.form;
const write = (text: string) =>
  composer.does(() => form().merge(FORM, form().get(FORM), { ...form().get(FORM), text }), REST_MS);
const writeNew = (text: string) =>
  composer.does(() => form().set('composeFormGlobal', { ...form().get('composeFormGlobal'), text }), REST_MS);
const save = () => composer.does(composer.page!.onSubmit, REST_MS);
const leave = async () => {
  around.onLeave?.();
  await composer.does(() => answer('Discard'));
  await composer.close();
};
/** A colleague, while nobody looks. */
const correct = (text: string) => {
  Object.assign(post(), { content: { ...post().content, text }, updatedAt: new Date().toISOString() });
};

beforeEach(async () => {
  await Storage.clear();
  Object.assign(around, { alert: undefined, onLeave: undefined, isLeft: false, messages: [] });
  live = await startLive();
  await start();
});
afterEach(async () => {
  await composer.end();
  await live.end();
});

it('all that was changed of a post waits for whoever comes back after the app has ended', async () => {
  await open();
  await composer.does(() => {
    const scheduler = { type: 'SCHEDULED', scheduled: '2030-03-01T10:00:00.000Z', additionalTimes: [] };
    form().set('schedulerExtras', { scheduler } as never);
    form().set('approval', { type: 'USERS', users: ['emma'], suppressNotification: false });
    form().set('visibility', { visibleToAll: false, userOrGroupIds: [] });
    form().set('instagramExtras', { ...form().get('instagramExtras'), disableComments: true });
  });
  await write('Better words');
  const changed = { ...form().value, icon: undefined };
  expect(around.messages).toEqual([]);
  // Once more, before anything else was changed.
  for (const _time of [1, 2]) {
    await restart();
    await open();
    expect(JSON.parse(JSON.stringify({ ...form().value, icon: undefined }))).toEqual(
      JSON.parse(JSON.stringify(changed)),
    );
  }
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
      await write(post().content.text);
    },
  ],
  ['written by somebody else', () => restart('emma')],
])('nothing comes back of a change that was %s', async (_how, end) => {
  await open();
  await write('Better words');
  await end();
  await restart();
  around.messages = [];
  await open();
  expect(form().get(FORM).text).toBe(post().content.text);
  expect(around).toMatchObject({ messages: [], onLeave: undefined });
});

it('what colleagues did since is asked about, also when nobody can look; their labels stay anyway', async () => {
  await open();
  await write('Better words');
  await composer.end();
  entityOf(live.world, STORED_POST).taggings = [{ id: 'tagging', tagId: 'tag_spring' }];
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
  live.control.fault({ request: 'GET /v1/publish_posts/*', status: 503 });
  await composer.does(composer.page!.onSubmit, 20_000);
  expect(around.alert?.title).toBe('Post has changed');
  expect(post().content.text).toBe('Words of a colleague');
  await composer.does(() => answer('Replace'), REST_MS);
  expect(post().content.text).toBe('Even better words');
});

it('pictures come back, except those that are gone or were still going up', async () => {
  await open();
  const { medias = [] } = form().get(FORM);
  const { id } = live.world.medias.find((medium) => !medias.includes(medium.id))!;
  for (const medium of [id, 'gone', 'upload-1'])
    await composer.does(() => form().addMedia(FORM, medium), REST_MS);
  await restart();
  await open();
  expect(form().get(FORM).medias).toEqual([...medias, id]);
});

it('the title of a link is a member’s words, too', async () => {
  const isLinked = ({ channelId, content, state }: ReturnType<typeof post>) =>
    !!content.link && channelId === 'ch_facebook_bristol' && state === 'SCHEDULED';
  const [linked] = live.world.posts.where(isLinked);
  const openLinked = async () => {
    await composer.open({ mode: 'postId', param: linked!.id });
    await composer.does(() => {}, REST_MS);
  };
  const facebook = 'composeFormSn.facebook';
  const card = () => form().get(facebook).linkSettingsExtras![0]!;
  await openLinked();
  // The service has told what the link shows.
  expect(form().isChanged).toBe(false);
  const linkSettings = { ...card().linkSettings, title: 'Our shop' };
  const changed = { ...form().get(facebook), linkSettingsExtras: [{ ...card(), linkSettings }] };
  await composer.does(() => form().merge(facebook, form().get(facebook), changed), REST_MS);
  expect(around.onLeave).toBeDefined();
  await restart();
  await openLinked();
  expect(card().linkSettings?.title).toBe('Our shop');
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
  if (schedulerExtras) await composer.does(() => form().set('schedulerExtras', schedulerExtras as never));
  else await write('Better words');
  await composer.does(() => {}, REST_MS);
  live.control.fault({ request: SAVE, drop: true, isCarriedOut: true });
  await save();
  expect(around).toMatchObject({ alert: undefined, isLeft: true });
  expect(entityOf(live.world, STORED_POST).stories.filter(({ type }) => type === 'postUpdated')).toHaveLength(
    1,
  );
});

const failures = () => drafts.errands.failures.map(({ name, page }) => [name, page.params]);

it('a change that fails behind its page is told by its first words, and waits where these lead', async () => {
  await open();
  await write('Better words');
  live.control.fault({ request: SAVE, status: 422, wait: 1_000, times: 1 });
  await composer.does(composer.page!.onSubmit);
  // It is on its way: nobody asks whether to let it go.
  expect(around.onLeave).toBeUndefined();
  await composer.close();
  await composer.does(() => {}, REST_MS);
  expect(failures()).toEqual([['Better words', { mode: 'postId', param: STORED_POST }]]);
  await open();
  expect(form().get(FORM).text).toBe('Better words');
  expect(failures()).toEqual([]);
});

it('a copy beside an unsent post is told in the same way', async () => {
  await composer.open();
  await writeNew('Unsent');
  await composer.close();
  const copy = { mode: 'duplicatePost', param: STORED_POST } as const;
  await composer.open(copy);
  await write('Copied words');
  live.control.fault({ request: 'POST /v1/spaces/*/publish_posts', status: 422, wait: 1_000, times: 1 });
  await composer.does(composer.page!.onSubmit);
  await leave();
  await composer.does(() => {}, REST_MS);
  expect(failures()).toEqual([['Copied words', copy]]);
});

it.each([true, false])('whether a copy is out can be told after a restart: %s', async (isCarriedOut) => {
  await composer.open();
  await writeNew('Unsent');
  await composer.close();
  await composer.open({ mode: 'duplicatePost', param: STORED_POST });
  await write('Copied words');
  live.control.fault({ request: 'POST /v1/spaces/*/publish_posts', times: 1, wait: true, isCarriedOut });
  await save();
  await restart();
  // From here on the device tells of them.
  await composer.does(() => drafts.errands);
  const [{ posts = [] } = {}] = drafts.errands.interrupted;
  const services = { plannerViewApi: composer.container.get(PlannerViewApiService) };
  let isOut: boolean | undefined;
  await composer.does(() => {
    isAllOut(services, 'space_world', posts).subscribe((answer) => {
      isOut = answer;
    });
  });
  expect([posts.length, isOut]).toEqual([1, isCarriedOut]);
});
