import { type ChildProcess, spawn } from 'node:child_process';
import type { Store } from 'redux';
import { getApiContainer } from '@/api/http/ApiContainer';
import { buildApiHeaders } from '@/api/http/apiHeaders';
import { createHttpClient } from '@/api/http/httpClient';
import type { StoreAction } from '../core/actions';
import { createPusherClient } from '../core/realtime/createPusherClient';
import { PusherService } from '../core/realtime/PusherService';
import type { RootState } from '../core/rootState';
import { entityStoriesActions } from '../workspace/entityStories/actions';
import { entityStoriesSelectors } from '../workspace/entityStories/slice';
import { entityTaggingsActions } from '../workspace/entityTaggings/actions';
import { entityTaggingsSelectors } from '../workspace/entityTaggings/slice';
import { membersSelectors } from '../workspace/members/slice';
import { onlineMembersSelectors } from '../workspace/onlineMembers/slice';
import { organizationSelectors } from '../workspace/organizations/slice';
import { profileGroupsSelectors } from '../workspace/profileGroups/slice';
import { profilesSelectors } from '../workspace/profiles/slice';
import { spacesActions } from '../workspace/spaces/actions';
import { spacesSelectors } from '../workspace/spaces/slice';
import { tagsSelectors } from '../workspace/tags/slice';
import { userGroupsSelectors } from '../workspace/userGroups/slice';
import { createMobileStore } from './createMobileStore';

jest.mock('@react-native-async-storage/async-storage', () =>
  require('@react-native-async-storage/async-storage/jest/async-storage-mock'),
);
jest.mock('@/platform/deviceFacts', () => ({
  deviceFacts: { versionName: '1', buildNumber: '1', modelId: 'test', systemName: 'test' },
}));
jest.mock('@/platform/locale', () => ({}));
jest.mock('@/platform/secureStore', () => ({}));

// The real store, HTTP and realtime clients against the stand-in service, which runs as its own process.
let service: ChildProcess;
let domain: string;
let pusherKey: string;
const ended: (() => void)[] = [];

const control = async <T>(name: string, ...args: unknown[]): Promise<T> => {
  const answer = await fetch(`http://${domain}/control/${name}`, {
    method: 'POST',
    headers: { 'content-type': 'application/json' },
    body: JSON.stringify(args),
  });
  const text = await answer.text();
  try {
    return JSON.parse(text) as T;
  } catch {
    return text as T;
  }
};

beforeAll(async () => {
  service = spawn(process.execPath, ['--import', 'tsx', 'service/main.ts', '--port', '0']);
  domain = await new Promise((resolve, reject) => {
    service.stdout?.on('data', (text) => resolve(/localhost:\d+/.exec(String(text))?.[0] ?? ''));
    service.stderr?.on('data', (text) => reject(new Error(String(text))));
  });
  ({ pusherKey } = await (await fetch(`http://${domain}/control/about`)).json());
}, 30_000);

afterEach(() => {
  for (const end of ended.splice(0)) end();
});
afterAll(() => service.kill());

const signIn = async (mail: string) => {
  const accessToken = await control<string>('signIn', mail);
  const http = createHttpClient({
    getHeaders: (url) => buildApiHeaders(url, { baseDomain: domain, accessToken, languageTag: 'en' }),
  });
  const client = createPusherClient({ BASE_DOMAIN: domain, PUSHER_KEY: pusherKey, PUSHER_CLUSTER: '' }, http);
  const logger = { error: jest.fn(), warn: jest.fn() };
  const pusher = new PusherService(client, logger as never);
  const ApiContainer = getApiContainer({ baseDomain: domain, apiPrefix: 'api' }, undefined, http);
  const { store, stopEpics } = createMobileStore({
    ApiContainer,
    logger: logger as never,
    pusher,
    build: true,
  });
  ended.push(() => {
    stopEpics();
    pusher.onDestroy();
  });
  return { store, client, logger };
};

const until = async (
  store: Store<RootState, StoreAction>,
  what: string,
  isSo: (state: RootState) => boolean,
) => {
  for (let waited = 0; !isSo(store.getState()); waited += 20) {
    if (waited > 4_000) throw new Error(`Not within 4 s: ${what}`);
    await new Promise((resolve) => setTimeout(resolve, 20));
  }
};

it('chooses a space, and everything of it arrives', async () => {
  const { store, logger } = await signIn('aiko@hoshino.example');
  store.dispatch(spacesActions.fetchItems());
  await until(store, 'spaces', (state) => spacesSelectors.all(state).length > 1);
  for (let i = 0; i < 10; i++) {
    store.dispatch(spacesActions.setCurrentItemId(i % 2 ? 'space_tokyo' : 'space_world'));
  }
  const arrivals: [string, (state: RootState) => unknown][] = [
    ['membership', (state) => spacesSelectors.membership(state)?.spaceId === 'space_tokyo'],
    ['settings', spacesSelectors.settings],
    ['permissions', spacesSelectors.profilePermissions],
    ['organization', organizationSelectors.currentItemId],
    ['members', (state) => membersSelectors.all(state).length],
    ['groups', (state) => userGroupsSelectors.org(state).length],
    ['channels', (state) => profilesSelectors.all(state).length],
    ['channel groups', (state) => profileGroupsSelectors.org(state).length],
    ['tags', (state) => tagsSelectors.all(state).length],
  ];
  for (const [what, isThere] of arrivals) await until(store, what, (state) => !!isThere(state));
  expect(logger.error).not.toHaveBeenCalled();
}, 20_000);

it('shows who comes and goes, what they tag and what they say, also after the connection was lost', async () => {
  const post = 'post_first_flush';
  const enter = async (mail: string) => {
    const member = await signIn(mail);
    member.store.dispatch(spacesActions.fetchItems());
    await until(member.store, 'spaces', (state) => spacesSelectors.all(state).length > 0);
    member.store.dispatch(spacesActions.setCurrentItemId('space_world'));
    return member;
  };
  const aiko = await enter('aiko@hoshino.example');
  const isPresent = (id: string) => (state: RootState) => onlineMembersSelectors.ids(state).includes(id);
  await until(aiko.store, 'own presence', isPresent('aiko'));
  aiko.store.dispatch(entityTaggingsActions.fetchItem(post));
  aiko.store.dispatch(entityStoriesActions.fetchItem(post));
  await until(aiko.store, 'the post', entityStoriesSelectors.fetchedById(post));

  const emma = await enter('emma@hoshino.example');
  await until(aiko.store, 'emma comes', isPresent('emma'));
  emma.store.dispatch(entityTaggingsActions.updateItem({ id: post, tags: [] }));
  emma.store.dispatch(entityStoriesActions.createItem({ id: post, story: { text: 'Friday it is' } }));
  await until(
    aiko.store,
    'the tags',
    (state) => entityTaggingsSelectors.itemById(post)(state)?.taggings.length === 0,
  );
  await until(aiko.store, 'the comment', (state) =>
    entityStoriesSelectors
      .commentStories(post)(state)
      .some(({ text }) => text === 'Friday it is'),
  );

  aiko.client.disconnect();
  emma.client.disconnect();
  await new Promise((resolve) => setTimeout(resolve, 100));
  aiko.client.connect();
  await until(aiko.store, 'emma has left meanwhile', (state) => !isPresent('emma')(state));
  expect(onlineMembersSelectors.ids(aiko.store.getState())).toEqual(['aiko']);
}, 20_000);
