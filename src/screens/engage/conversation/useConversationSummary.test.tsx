import { act, renderHook } from '@testing-library/react-native';
import { spacesActions } from '@/store/workspace/spaces/actions';
import { createScreenWorkspace } from '../../testing/createScreenWorkspace';
import { useConversationSummary } from './useConversationSummary';

const SUMMARIZE = 'ConversationSummaryApiService.fetchItem';

it('an answer without a summary is told, and asked for again', () => {
  const { answer, sentCount, wrapper } = createScreenWorkspace(spacesActions.setCurrentItemId('s'));
  const { result } = renderHook(() => useConversationSummary({ id: 'c1' }), { wrapper });
  const ask = (completionText?: string) => {
    act(() => result.current.onSummaryGenerate());
    answer(SUMMARIZE, { completionText, language: 'en' });
    return result.current;
  };
  expect(ask().summaryError).toBeTruthy();
  expect(ask('In short')).toMatchObject({ summary: 'In short', summaryError: undefined });
  act(() => result.current.onSummaryGenerate());
  expect(sentCount(SUMMARIZE)).toBe(2);
});
