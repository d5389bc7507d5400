import { act, renderHook } from '@testing-library/react-native';
import type { PropsWithChildren } from 'react';
import { Provider } from 'react-redux';
import { legacy_createStore } from 'redux';
import type { StoreAction } from '@/store/core/actions';
import { useSyncEngageFolderOpenCounts } from '../engage/inbox/useSyncEngageFolderOpenCounts';
import { useSyncEngageInboxConversations } from '../engage/inbox/useSyncEngageInboxConversations';
import { useSpacesLoading } from './useSpacesLoading';
import { useSyncSpace } from './useSyncSpace';
import { useSyncSpaceEntities } from './useSyncSpaceEntities';

// A screen is in front for as long as it is mounted.
jest.mock('@react-navigation/native', () => ({ useFocusEffect: jest.requireActual('react').useEffect }));

const createStore = (spaces: object) => {
  const sent: string[] = [];
  const store = legacy_createStore((state: unknown = { spaces }, action) => {
    const { type, payload } = action as StoreAction;
    if (type.startsWith('@@')) return state;
    if (type === 'set') return { spaces: payload };
    sent.push(typeof payload === 'string' ? `${type} ${payload}` : type);
    return state;
  });
  const wrapper = ({ children }: PropsWithChildren) => <Provider store={store}>{children}</Provider>;
  const set = (payload: object) => act(() => void store.dispatch({ type: 'set', payload } as StoreAction));
  const pass = (ms: number) => act(() => jest.advanceTimersByTime(ms));
  return { sent, wrapper, set, pass };
};

beforeEach(() => jest.useFakeTimers());
afterEach(() => jest.useRealTimers());

it('asks for the spaces again after a failure, less and less often', () => {
  const { sent, wrapper, set, pass } = createStore({ loaded: false, loading: false });
  renderHook(useSpacesLoading, { wrapper });
  pass(0);
  expect(sent).toHaveLength(1);
  for (const pause of [2_000, 4_000, 8_000, 16_000, 30_000, 30_000]) {
    sent.length = 0;
    set({ loaded: false, loading: true });
    set({ loaded: false, loading: false });
    pass(pause - 1);
    expect(sent).toEqual([]);
    pass(1);
    expect(sent).toEqual(['@spaces/fetchItems']);
  }
  set({ loaded: true, loading: false });
  pass(60_000);
  expect(sent).toHaveLength(1);
});

it('offers another attempt when the spaces are refused or do not come, and ends the hanging one', () => {
  const { sent, wrapper, set, pass } = createStore({ loaded: false, loading: true });
  const { result } = renderHook(useSpacesLoading, { wrapper });
  pass(14_999);
  expect(result.current.hasFailed).toBe(false);
  pass(1);
  expect(result.current.hasFailed).toBe(true);
  act(() => result.current.tryAgain());
  expect(sent).toEqual(['@spaces/stateLoading', '@spaces/fetchItems']);
  expect(result.current.hasFailed).toBe(false);
  pass(15_000);
  expect(result.current.hasFailed).toBe(true);
  act(() => result.current.tryAgain());
  set({ loaded: false, loading: true });
  set({ loaded: false, loading: false });
  expect(result.current.hasFailed).toBe(true);
  set({ loaded: true, loading: false });
  expect(result.current.hasFailed).toBe(false);
});

it('follows the current space only while the member stays on the screen', () => {
  const { sent, wrapper, set, pass } = createStore({ currentItemId: 'a' });
  const passing = renderHook(useSyncSpace, { wrapper });
  pass(1_999);
  passing.unmount();
  expect(sent).toEqual(['@spaces/syncCancel a']);

  sent.length = 0;
  renderHook(useSyncSpace, { wrapper });
  pass(2_000);
  set({ currentItemId: 'b' });
  pass(2_000);
  set({});
  pass(2_000);
  expect(sent).toEqual(
    ['syncInit a', 'syncCancel a', 'syncInit b', 'syncCancel b'].map((action) => `@spaces/${action}`),
  );
});

it('misses nothing of the tags and stories between two screens that follow them', () => {
  const { sent, wrapper, pass } = createStore({});
  const before = renderHook(useSyncSpaceEntities, { wrapper });
  pass(2_000);
  renderHook(useSyncSpaceEntities, { wrapper });
  before.unmount();
  sent.length = 0;
  pass(0);
  expect(sent).toContain('@entityStories/syncInit');
});

it('follows tags, watchers and stories in this order', () => {
  const { sent, wrapper, pass } = createStore({});
  const screen = renderHook(useSyncSpaceEntities, { wrapper });
  pass(2_000);
  screen.unmount();
  const slices = ['@entityTaggings', '@entityWatchers', '@entityStories'];
  expect(sent).toEqual(
    ['syncInit', 'syncCancel'].flatMap((verb) => slices.map((slice) => `${slice}/${verb}`)),
  );
});

it('follows the inbox of the space, and counts its folders each minute', () => {
  const { sent, wrapper, pass } = createStore({ currentItemId: 'a' });
  const inbox = (verb: string) => [`@inboxConversations/${verb} a`, `@conversations/${verb}`];
  renderHook(useSyncEngageInboxConversations, { wrapper }).unmount();
  expect(sent).toEqual(inbox('syncCancel'));

  sent.length = 0;
  renderHook(() => useSyncEngageInboxConversations(false), { wrapper });
  const screen = renderHook(
    () => {
      useSyncEngageInboxConversations();
      useSyncEngageFolderOpenCounts();
    },
    { wrapper },
  );
  pass(2_000);
  expect(sent).toEqual(inbox('syncInit'));
  sent.length = 0;
  pass(118_000);
  screen.unmount();
  pass(60_000);
  const counts = '@engageFolders/fetchOpenCounts';
  expect(sent).toEqual([counts, counts, ...inbox('syncCancel')]);
});
