import { act, renderHook } from '@testing-library/react-native';
import { ApiError } from '@/api/http/ApiError';
import { NavigationGuardStateType } from '@/core/hooks/useNavigationGuardState';
import { contactsActions } from '@/store/engage/contacts/actions';
import { spacesActions } from '@/store/workspace/spaces/actions';
import { createScreenWorkspace } from '../../testing/createScreenWorkspace';
import { useFetchContactEntities } from './useFetchContactEntities';
import { useOtherConversations } from './useOtherConversations';

const usePage = () => ({
  guard: useFetchContactEntities('ann'),
  conversations: useOtherConversations('ann'),
});

const CONVERSATIONS = 'ContactApiService.fetchConversations';

it('conversations that were refused keep no page closed, and are there a little later', () => {
  jest.useFakeTimers();
  const { answer, refuse, wrapper } = createScreenWorkspace(
    spacesActions.setCurrentItemId('s'),
    contactsActions.upsertOne({ id: 'ann' }),
    contactsActions.setCurrentItemId('ann'),
  );
  const { result } = renderHook(usePage, { wrapper });
  answer('EntityApiService.getEntityStories', []);
  answer('EntityApiService.getTags', []);
  refuse(CONVERSATIONS, new ApiError(new Error('Busy')));
  expect(result.current.guard.type).toBe(NavigationGuardStateType.success);
  act(() => jest.advanceTimersByTime(5_000));
  answer(CONVERSATIONS, [{ id: 'c1' }]);
  expect(result.current.conversations).toHaveLength(1);
  jest.useRealTimers();
});
