import { useMemo } from 'react';
import type { Conversation } from '@/shared/records/conversation';
import { useSelectorFor } from '@/store/core/hooks';
import { conversationMessagesSelectors } from '@/store/engage/conversationMessages/slice';
import { entityStoriesSelectors } from '@/store/workspace/entityStories/slice';
import { joinThread, type ThreadEntry } from '@/ui/engage/thread/threadEntry';

/** The messages of a conversation and the notes about it, newest first. */
export const useThreadEntries = ({ id, lastMessage }: Conversation, notesAllowed: boolean): ThreadEntry[] => {
  const isThreadHeld = useSelectorFor(() => conversationMessagesSelectors.loadedById(id), [id]);
  const messages = useSelectorFor(
    () => conversationMessagesSelectors.conversationAssociatedMessages(id),
    [id],
  );
  const notes = useSelectorFor(() => entityStoriesSelectors.commentStories(id), [id]);
  const canLoadMore = useSelectorFor(() => conversationMessagesSelectors.canLoadMore(id), [id]);
  // Until the thread is there, the member already reads what the list has shown of it.
  const first = isThreadHeld ? undefined : lastMessage;
  return useMemo(
    () => joinThread(first ? [first] : messages, notesAllowed ? notes : [], canLoadMore || !!first),
    [canLoadMore, first, messages, notes, notesAllowed],
  );
};
