import Storage from '@react-native-async-storage/async-storage';
import { act, render, screen, waitFor } from '@testing-library/react-native';
import { Text } from 'react-native';
import { NEVER } from 'rxjs';
import { ApiContainerProvider } from '@/api/http/ApiContainerProvider';
import { AxiosContext } from '@/api/http/AxiosProvider';
import { type Auth, AuthContext } from '@/core/auth/AuthProvider';
import { useActions, useAppSelector, useAppStore } from '../core/hooks';
import { PusherProvider, usePusher } from '../core/realtime/PusherProvider';
import { spacesActions } from '../workspace/spaces/actions';
import { spacesSelectors } from '../workspace/spaces/slice';
import { MobileStoreProvider } from './MobileStoreProvider';

const http = { request: () => NEVER, post: () => NEVER };

let store: ReturnType<typeof useAppStore>;
let action$: ReturnType<typeof useActions>;
const Page = () => {
  store = useAppStore();
  action$ = useActions();
  const spaceId = useAppSelector(spacesSelectors.currentItemId);
  return <Text>{`${usePusher() ? 'live' : 'signed out'}, space ${spaceId ?? 'none'}`}</Text>;
};

const tree = (accessToken?: string, isNeeded: boolean | undefined = !!accessToken) => (
  <AuthContext.Provider value={{ authState: { accessToken }, getAccessToken: () => accessToken } as Auth}>
    <AxiosContext.Provider value={http as never}>
      <ApiContainerProvider>
        <PusherProvider>
          <MobileStoreProvider isNeeded={isNeeded}>
            <Page />
          </MobileStoreProvider>
        </PusherProvider>
      </ApiContainerProvider>
    </AxiosContext.Provider>
  </AuthContext.Provider>
);

beforeEach(() => Storage.clear());
afterEach(() => jest.restoreAllMocks());

it('makes one store for a sign-in, which gets back the last space and loses everything else', async () => {
  const view = render(tree('token-1'));
  await screen.findByText('live, space none');
  const first = store;
  act(() => {
    store.dispatch(spacesActions.addOne({ id: 's1' } as never));
    store.dispatch(spacesActions.setCurrentItemId('s1'));
  });
  view.rerender(tree('token-1'));
  expect(store).toBe(first);

  view.rerender(tree('token-2'));
  await screen.findByText('live, space s1');
  expect(store).not.toBe(first);
  expect(store.getState().spaces.ids).toEqual([]);
});

it('has every slice for a host whose members sign in elsewhere', async () => {
  render(tree(undefined, true));
  await screen.findByText('signed out, space none');
  expect(store.getState()).toHaveProperty('inboxConversations');
});

it('keeps nobody waiting for an answer once the member has signed out', async () => {
  const view = render(tree('token-1'));
  await screen.findByText('live, space none');
  const waiting = action$.subscribe();
  view.rerender(tree());
  expect(waiting.closed).toBe(true);
  const next = action$.subscribe();
  expect(next.closed).toBe(false);
});

it.each([
  ['is damaged', () => Storage.setItem('spaces', '{"currentItemId":')],
  ['refuses to read', () => jest.spyOn(Storage, 'getItem').mockRejectedValue(new Error('refused'))],
])('opens the app when the device storage %s', async (_why, damage) => {
  await damage();
  render(tree('token-1'));
  await waitFor(() => screen.getByText('live, space none'));
});
