import { act, renderHook } from '@testing-library/react-native';
import { Subject } from 'rxjs';
import { ApiContainerContext } from '@/api/http/ApiContainerProvider';
import { presence } from '@/platform/absence/presence';
import { createScreenWorkspace } from '../../testing/createScreenWorkspace';
import { useLookAfterReturn } from './useLookAfterReturn';

const { isAway } = presence;
const comeBack = () => {
  presence.isAway = isAway;
  act(() => presence.returned$.next());
};

it('whoever presses Send and leaves again sends nothing unseen when they come back', () => {
  jest.useFakeTimers();
  const answer$ = new Subject();
  const { wrapper: Workspace } = createScreenWorkspace();
  const api = { get: () => ({ getConversation: () => answer$ }) };
  const { result } = renderHook(() => useLookAfterReturn('c', []), {
    wrapper: ({ children }) => (
      <ApiContainerContext.Provider value={api as never}>
        <Workspace>{children}</Workspace>
      </ApiContainerContext.Provider>
    ),
  });
  comeBack();
  const found: boolean[] = [];
  result.current().subscribe((isAnswered) => found.push(isAnswered));
  presence.isAway = () => true;
  jest.advanceTimersByTime(8 * 3_600_000);
  comeBack();
  expect(found).toEqual([]);
  answer$.next({ lastMessage: { id: 'm', isBrandPost: true, createdBy: { id: 'emma' } } });
  expect(found).toEqual([true]);
  jest.useRealTimers();
});
