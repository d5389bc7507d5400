import { NavigationContext } from '@react-navigation/native';
import { act, renderHook, screen } from '@testing-library/react-native';
import type { PropsWithChildren } from 'react';
import { Provider } from 'react-redux';
import { applyMiddleware, legacy_createStore } from 'redux';
import { Subject } from 'rxjs';
import { ApiError } from '@/api/http/ApiError';
import { TranslateMessageProvider } from '@/i18n/TranslateMessageProvider';
import { ActionsProvider } from '@/store/core/ActionsProvider';
import type { StoreAction } from '@/store/core/actions';
import { spaceEntityActions } from '@/store/core/contextActions';
import { inboxConversationsActions } from '@/store/engage/inboxConversations/actions';
import { combineSlices } from '@/store/root/rootReducer';
import { PaperProviderWrapper } from '@/ui/shared/theme/PaperProviderWrapper';
import { useFetchEngageFolderConversations } from './useFetchEngageFolderConversations';

const { fetchItems, removeMany, stateLoading } = inboxConversationsActions;

beforeEach(() => jest.useFakeTimers());
afterEach(() => jest.useRealTimers());

it('goes on asking for the next page while few rows are left, and says when none are', () => {
  const action$ = new Subject<StoreAction>();
  const store = legacy_createStore(
    combineSlices(),
    applyMiddleware(() => (next) => (action) => {
      const result = next(action);
      action$.next(action as StoreAction);
      return result;
    }),
  );
  const dispatch = (...actions: StoreAction[]) => act(() => actions.forEach(store.dispatch));
  let asked = 0;
  let isInFront = false;
  action$.subscribe(({ type }) => {
    if (type === fetchItems.type) asked += 1;
  });
  const refuse = () => {
    dispatch(stateLoading(true));
    dispatch(fetchItems.fail(new ApiError({ status: 500 }), fetchItems('s')), stateLoading(false));
  };
  const wrapper = ({ children }: PropsWithChildren) => (
    <TranslateMessageProvider locale="en">
      <PaperProviderWrapper dark={false}>
        <ActionsProvider value={action$}>
          <NavigationContext.Provider value={{ isFocused: () => isInFront } as never}>
            <Provider store={store}>{children}</Provider>
          </NavigationContext.Provider>
        </ActionsProvider>
      </PaperProviderWrapper>
    </TranslateMessageProvider>
  );
  dispatch(spaceEntityActions.setCurrentItemId('s'));
  const { result } = renderHook(useFetchEngageFolderConversations, { wrapper });
  const items = Array.from({ length: 50 }, (_, i) => ({ id: `${i}` }));
  const page = { items, count: 99, paging: { cursor: { after: 'a' } } };
  dispatch(fetchItems.success(page, fetchItems('s')));
  act(() => jest.advanceTimersByTime(60_000));
  expect(asked).toBe(0);

  dispatch(removeMany(items.slice(3).map(({ id }) => id)));
  act(() => jest.advanceTimersByTime(0));
  expect(asked).toBe(1);
  refuse();
  act(() => jest.advanceTimersByTime(2_000));
  expect([asked, result.current.hasFailed]).toEqual([2, false]);
  dispatch(removeMany(['0', '1', '2']));
  refuse();
  expect([asked, result.current.hasFailed]).toEqual([3, true]);
  // Whoever has opened a conversation by then would take it for a failure there.
  expect(screen.queryByText(/^An error/)).toBeNull();
  isInFront = true;
  refuse();
  screen.getByText(/^An error/);
});
