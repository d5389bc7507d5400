import { openSpace } from './openSpace';

it('leaves the open record of a space behind, from whichever screen the member moves on', () => {
  const inOldSpace = {
    key: 'home',
    name: 'SpaceHome',
    params: { spaceId: 'old', screen: 'PostDetail', params: { postId: 'p1' } },
    state: { routes: [{ name: 'Dashboard' }, { name: 'PostDetail', params: { postId: 'p1' } }] },
  };
  const state = { index: 0, routeNames: ['SpaceHome'], routes: [inOldSpace] };
  let routes: unknown;
  const root = {
    getState: () => state,
    getParent: () => undefined,
    dispatch: (toAction: (now: object) => { payload: typeof state }) => {
      ({ routes } = toAction(state).payload);
    },
  };
  const tab = { getState: () => ({ routeNames: ['SettingsTab'] }), getParent: () => root };
  openSpace(tab as never, 'new');
  expect(routes).toEqual([{ key: 'home', name: 'SpaceHome', params: { spaceId: 'new' } }]);
});
