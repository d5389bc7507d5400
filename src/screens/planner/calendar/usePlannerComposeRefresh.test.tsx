import { renderHook } from '@testing-library/react-native';
import type { PropsWithChildren } from 'react';
import { Provider } from 'react-redux';
import { legacy_createStore } from 'redux';
import { Subject } from 'rxjs';
import { ActionsProvider } from '@/store/core/ActionsProvider';
import type { StoreAction } from '@/store/core/actions';
import { plannerViewsActions } from '@/store/publish/plannerViews/actions';
import { usePlannerComposeRefresh } from './usePlannerComposeRefresh';

const RANGE = { startDate: '2026-12-01', endDate: '2027-02-28' };
const project = { currentProjectId: 'p', currentSectionId: 's' };

it.each([
  [
    'a list anew',
    { currentMyViewId: 'draft' },
    { type: '@plannerViews/fetchPostsByView', payload: { force: true } },
  ],
  [
    'the calendar of all posts',
    { currentMyViewId: 'all' },
    {
      type: '@plannerViews/fetchAllPosts',
      payload: { spaceId: 'space', params: { ...RANGE, timezone: 'UTC', paginate: false } },
    },
  ],
  [
    'the calendar of a project',
    { ...project, currentSectionType: 'week' },
    { type: '@projectSections/fetchSectionPosts', payload: { sectionId: 's', type: 'week', ...RANGE } },
  ],
  ['nothing for a section without posts', { ...project, currentSectionType: 'assets' }, undefined],
  ['nothing without a space', { currentMyViewId: 'all', spaceId: undefined }, undefined],
])('after a post was composed, the planner reads %s', (_what, shown, request) => {
  const sent: StoreAction[] = [];
  const store = legacy_createStore((state = {}, action) => {
    if (!action.type.startsWith('@@')) sent.push(action as StoreAction);
    return state;
  });
  const wrapper = ({ children }: PropsWithChildren) => <Provider store={store}>{children}</Provider>;
  const onComposeAcknowledged = jest.fn();
  const { result, rerender } = renderHook(
    (composeSuccess: boolean) =>
      usePlannerComposeRefresh({
        composeSuccess,
        spaceId: 'space',
        timezone: 'UTC',
        onComposeAcknowledged,
        ...shown,
      }),
    { wrapper, initialProps: false },
  );
  result.current.onDateRangeChange(RANGE);
  expect(sent).toEqual([]);
  rerender(true);
  expect(onComposeAcknowledged).toHaveBeenCalledTimes(1);
  expect(sent).toMatchObject(request ? [request] : []);
});

it('a reading that fails is tried again, so that the new post is not missed', () => {
  const action$ = new Subject<StoreAction>();
  const sent: StoreAction[] = [];
  const store = legacy_createStore((state = {}, action) => {
    if (!action.type.startsWith('@@')) sent.push(action as StoreAction);
    return state;
  });
  const wrapper = ({ children }: PropsWithChildren) => (
    <Provider store={store}>
      <ActionsProvider value={action$}>{children}</ActionsProvider>
    </Provider>
  );
  const options = {
    currentMyViewId: 'all',
    spaceId: 'space',
    timezone: 'UTC',
    onComposeAcknowledged: () => {},
  };
  const { result, rerender } = renderHook(
    (composeSuccess: boolean) => usePlannerComposeRefresh({ ...options, composeSuccess }),
    { wrapper, initialProps: false },
  );
  result.current.onDateRangeChange(RANGE);
  rerender(true);
  const [request] = sent;
  const refuse = (meta?: StoreAction) =>
    action$.next({ type: plannerViewsActions.fetchAllPosts.fail.type, payload: {}, meta } as StoreAction);
  refuse();
  expect(sent).toEqual([request]);
  refuse(request);
  expect(sent).toEqual([request, plannerViewsActions.readAgain()]);
});
