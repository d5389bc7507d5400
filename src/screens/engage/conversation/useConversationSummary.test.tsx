import { act, renderHook } from '@testing-library/react-native';
import { conversationSummarySelectors } from '@/store/engage/conversationSummary/slice';
import { spacesActions } from '@/store/workspace/spaces/actions';
import { createScreenWorkspace } from '../../testing/createScreenWorkspace';
import { useConversationSummary } from './useConversationSummary';

const SUMMARIZE = 'ConversationSummaryApiService.fetchItem';

it('an answer without a summary is told, and asked for again', () => {
  const { answer, sentCount, store, wrapper } = createScreenWorkspace(spacesActions.setCurrentItemId('s'));
  const { result } = renderHook(() => useConversationSummary({ id: 'c1' }), { wrapper });
  const ask = (response: { completionText?: string }) => {
    act(() => result.current.onSummaryGenerate());
    answer(SUMMARIZE, response);
    return result.current;
  };
  expect(ask({}).summaryError).toBeTruthy();
  expect(conversationSummarySelectors.itemById('c1')(store.getState())).toEqual({ id: 'c1' });
  expect(ask({ completionText: 'In short' })).toMatchObject({ summary: 'In short', summaryError: undefined });
  act(() => result.current.onSummaryGenerate());
  expect(sentCount(SUMMARIZE)).toBe(2);
});
