/*
 * Ends the app at a chosen moment and checks which unsaved or unanswered words the member is told
 * about at the next start. `start` mounts the composer together with a component that runs the
 * hook under test; `go` plays the switch to the background; `end` takes the app down and puts the
 * device storage back as it was just before. After another `start`, `told` lists the names of the
 * failures and `openTold` follows one of them to its page. Changes made to `live` between `end`
 * and `start` are what happened while the app was gone.
 */
import './mockAround';
import Storage from '@react-native-async-storage/async-storage';
import { render } from '@testing-library/react-native';
import { AppState, type AppStateStatus } from 'react-native';
import { Provider } from 'react-redux';
import { ApiContainerContext } from '@/api/http/ApiContainerProvider';
import { drafts } from '@/core/drafts/drafts';
import { TranslateMessageProvider } from '@/i18n/TranslateMessageProvider';
import { useInterruptedErrands } from '@/screens/failures/useInterruptedErrands';
import type { ComposeRouteParams } from '@/shared/compose/initializer';
import { CREATE, STORED_POST } from '../composing/staging';
import { answer, around, beginAfresh } from './around';
import { type OpenComposer, startComposer } from './composer';
import { type Live, startLive } from './live';

// What a member hears at the next start, after the system has ended the app behind them while they changed or copied a post.

const MAIL = 'aiko@hoshino.example';
const FORM = 'composeFormSn.instagram';
const READ = 'GET /v1/publish_posts/*';
const EDIT: ComposeRouteParams = { mode: 'postId', param: STORED_POST };
const COPY: ComposeRouteParams = { mode: 'duplicatePost', param: STORED_POST };
/** After this the composer has kept what was written, and asked for previews. */
const REST_MS = 4_000;

// All pages would come along.
jest.mock('@/screens/laterPages', () => ({
  ...jest.requireActual('@/screens/compose/sending/createPosts'),
  ...jest.requireActual('@/screens/compose/sending/isEditSaved'),
}));

const listeners = new Set<(state: AppStateStatus) => void>();
// Collects the listeners so that `go` can call them. Removal has to work too, or the listeners of
// an ended app would still hear of later changes.
jest.spyOn(AppState, 'addEventListener').mockImplementation((_type, listener) => {
  listeners.add(listener as never);
  return { remove: () => listeners.delete(listener as never) } as never;
});

let live: Live;
let composer: OpenComposer;
let notice: ReturnType<typeof render>;

/**
 * Draws nothing and merely gives the hook a place in the tree, below the providers for the
 * language, the services and the store.
 */
const Notice = () => {
  useInterruptedErrands();
  return null;
};
const start = async (mail = MAIL) => {
  // Set before anything mounts, since the run before may have ended in the background.
  AppState.currentState = 'active';
  composer = await startComposer(live, mail, 'space_world');
  notice = render(
    <TranslateMessageProvider locale="en">
      <ApiContainerContext.Provider value={composer.container}>
        <Provider store={composer.member.store}>
          <Notice />
        </Provider>
      </ApiContainerContext.Provider>
    </TranslateMessageProvider>,
  );
  // Gives the hook time to ask the service before a test reads what was told.
  await composer.does(() => {}, REST_MS);
};
const go = (state: AppStateStatus) =>
  composer.does(() => {
    AppState.currentState = state;
    // The state is set before the calls, so a listener that reads it agrees with its argument. The
    // loop runs over a copy because listeners may come and go during it.
    for (const listener of [...listeners]) listener(state);
  });
/** Nothing of the app runs to its end: the device keeps what it kept at that moment. */
const end = async () => {
  // Taken before unmounting, as the clean-up may still write or remove something that an app cut
  // off by the system would not have.
  const kept = await Storage.multiGet(await Storage.getAllKeys());
  notice.unmount();
  await composer.end();
  // Cleared first, because writing the old entries back would not remove keys that were added in
  // the meantime.
  await Storage.clear();
  await Storage.multiSet(kept as [string, string][]);
};
const restart = async () => {
  await end();
  await start();
};

const form = () => composer.page!.form;
const write = async (text: string, params?: ComposeRouteParams) => {
  if (params) await composer.open(params);
  await composer.does(() => form().merge(FORM, form().get(FORM), { ...form().get(FORM), text }), REST_MS);
};
const writeUnsent = async () => {
  await composer.open();
  await composer.does(() => form().set('composeFormGlobal', { text: 'Unsent' }), REST_MS);
  await composer.close();
};
const send = () => composer.does(composer.page!.onSubmit, REST_MS);
const told = () => drafts.errands.failures.map(({ name }) => name);
/** As its card does. */
const openTold = async (name: string) => {
  const { id, page } = drafts.errands.failures.find((failure) => failure.name === name)!;
  // The entry is ended before its page opens, so the words have to reach the form without it.
  await composer.does(() => drafts.errands.end(id));
  await composer.open(page.params as ComposeRouteParams);
};
const post = () => live.world.posts.get(STORED_POST)!;
/**
 * Sent straight to the service in the member's name; the app has no part in it.
 */
const publish = () => live.control.act(MAIL, `POST /v1/publish_posts/${STORED_POST}/send_now`);
const textsOf = (channelId: string) =>
  live.world.posts.where((one) => one.channelId === channelId).map(({ content }) => content.text);

beforeEach(async () => {
  await beginAfresh();
  live = await startLive();
  await start();
});
afterEach(async () => {
  notice.unmount();
  await composer.end();
  await live.end();
});

it.each<[string, () => Promise<unknown>, string[]]>([
  ['was away', restart, ['Better words']],
  [
    'came back and saved it',
    async () => {
      await go('active');
      await send();
      await composer.close();
      await restart();
    },
    [],
  ],
  [
    'let it go before the service had answered',
    async () => {
      await end();
      // Reading the post takes 10 seconds, while `start` waits for 4. The member therefore opens
      // and discards before the answer is there, and the 20 seconds at the end let it arrive: it
      // must not bring the words back.
      live.control.fault({ request: READ, times: 1, wait: 10_000 });
      await start();
      await composer.open(EDIT);
      around.onLeave?.();
      await composer.does(() => answer('Discard'));
      await composer.close();
      await composer.does(() => {}, 20_000);
    },
    [],
  ],
  [
    'was followed by another one',
    async () => {
      await end();
      // Somebody else signs in on the same device and must not be told of aiko's words.
      await start('emma@hoshino.example');
    },
    [],
  ],
])('a member who %s hears only of what waits for them', async (_who, goOn, expected) => {
  await write('Better words', EDIT);
  // The last the app hears before it is ended, and so the moment by which the words have to be
  // kept.
  await go('background');
  await goOn();
  expect(told()).toEqual(expected);
});

it.each(['NOW', 'SCHEDULED'])(
  'a change that is out by then is not told, nor sent again (%s)',
  async (type) => {
    await composer.open(EDIT);
    if (type === 'NOW') await composer.does(() => form().set('schedulerExtras', { scheduler: { type } }));
    await write('Better words');
    // The change is carried out, but the app is ended before it can know.
    live.control.fault({ request: 'PUT /v1/publish_posts/*', times: 1, wait: true, isCarriedOut: true });
    await send();
    await go('background');
    await end();
    live.control.release();
    // The planned post goes out by this request, the immediate one within the 20 seconds that pass
    // next. Both are 'SENT' before the app starts again.
    if (type === 'SCHEDULED') await publish();
    await live.pass(20_000);
    await start();
    expect([post().state, told()]).toEqual(['SENT', []]);
    await composer.open(COPY);
    // The words of the finished change must not turn up in a copy of the same post either.
    expect(around.messages).toEqual([]);
  },
);

it('each card leads to its own words, also when a copy waits beside a change of what is out by then', async () => {
  // Takes the place of the unsent post, so the copy has to be kept beside it.
  await writeUnsent();
  await write('Copied words', COPY);
  await go('background');
  await restart();
  await write('Better words', EDIT);
  await go('background');
  await end();
  // Once the post is out it can no longer be changed. The words wait as a new post instead, which
  // is why the page opens without a postId.
  await publish();
  await start();
  expect(told()).toEqual(['Copied words', 'Better words']);
  await openTold('Better words');
  expect([composer.page!.postId, form().get(FORM).text]).toEqual([null, 'Better words']);
  // Once more, and on one channel more.
  await go('background');
  await restart();
  await openTold('Better words');
  // With another channel one send makes two posts, and both have to carry the words.
  await composer.does(
    () => form().set('socialProfiles', [...form().get('socialProfiles'), 'ch_threads']),
    REST_MS,
  );
  await send();
  await composer.close();
  await openTold('Copied words');
  expect(form().get(FORM).text).toBe('Copied words');
  await send();
  for (const text of ['Better words', 'Copied words'])
    expect(textsOf('ch_instagram').filter((one) => one === text)).toHaveLength(1);
  expect(textsOf('ch_threads')).toContain('Better words');
});

it('two copies of one post that were on their way come back one by one', async () => {
  await writeUnsent();
  for (const text of ['First copy', 'Second copy']) {
    await write(text, COPY);
    // Each copy gets a fault of its own, and both refusals are held until after the restart.
    live.control.fault({ request: CREATE, times: 1, wait: true, status: 422 });
    await send();
    await composer.close();
  }
  await restart();
  live.control.release();
  // Opened in the reverse order of writing, so each entry has to lead to its own words although
  // both have the same params.
  for (const text of ['Second copy', 'First copy']) {
    await openTold(text);
    expect(form().get(FORM).text).toBe(text);
    await composer.close();
  }
});

it('the words are there when the post cannot be read, and replace nobody’s without a question', async () => {
  await write('Better words', EDIT);
  await go('background');
  await restart();
  // The text changes but updatedAt does not, and reading fails from the next line on. The question
  // has to come all the same.
  post().content = { ...post().content, text: 'Words of a colleague' };
  live.control.fault({ request: READ, status: 503 });
  await openTold('Better words');
  expect(form().get(FORM).text).toBe('Better words');
  await composer.does(composer.page!.onSubmit, 20_000);
  expect([around.alert?.title, post().content.text]).toEqual(['Post has changed', 'Words of a colleague']);
});

it('whoever may not see the post any more has their words, and nothing else of it', async () => {
  await composer.open(EDIT);
  // Makes sure that the post has pictures, as the empty list expected below would otherwise prove
  // nothing.
  expect(form().get(FORM).medias).not.toEqual([]);
  await write('Better words');
  await go('background');
  await end();
  // The service refuses the read instead of merely failing, so pictures and labels kept from
  // before must not be shown; the member's own text is what remains.
  live.control.fault({ request: READ, status: 403 });
  await start();
  await openTold('Better words');
  expect([composer.page!.postId, form().get(FORM)]).toMatchObject([
    null,
    { text: 'Better words', medias: [] },
  ]);
  expect(form().get('tags')).toEqual([]);
});
