import { useMemo } from 'react';
import type { Conversation } from '@/shared/records/conversation';
import { useSelectorFor } from '@/store/core/hooks';
import { conversationMessagesSelectors } from '@/store/engage/conversationMessages/slice';
import { entityStoriesSelectors } from '@/store/workspace/entityStories/slice';
import { joinThread, type ThreadEntry } from '@/ui/engage/thread/threadEntry';
import type { FirstPage } from './useFirstPage';

const NO_ENTRIES: ThreadEntry[] = [];

/**
 * The messages of a conversation and the notes about it, newest first. While the thread is late, the member reads what
 * the list has shown of it; sooner, that would only jump away.
 */
export const useThreadEntries = (
  { id, lastMessage }: Conversation,
  { isHeld, isLate }: FirstPage,
  notesAllowed: boolean,
): ThreadEntry[] => {
  const messages = useSelectorFor(
    () => conversationMessagesSelectors.conversationAssociatedMessages(id),
    [id],
  );
  const notes = useSelectorFor(() => entityStoriesSelectors.commentStories(id), [id]);
  const canLoadMore = useSelectorFor(() => conversationMessagesSelectors.canLoadMore(id), [id]);
  return useMemo(() => {
    if (!isHeld && !isLate) return NO_ENTRIES;
    const shownNotes = notesAllowed ? notes : [];
    if (!isHeld && lastMessage) return joinThread([lastMessage], shownNotes, true);
    return joinThread(messages, shownNotes, canLoadMore);
  }, [canLoadMore, isHeld, isLate, lastMessage, messages, notes, notesAllowed]);
};
