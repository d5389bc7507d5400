import { useMemo } from 'react';
import type { Conversation } from '@/shared/records/conversation';
import { useSelectorFor } from '@/store/core/hooks';
import { conversationMessagesSelectors } from '@/store/engage/conversationMessages/slice';
import { entityStoriesSelectors } from '@/store/workspace/entityStories/slice';
import type { ThreadEntry } from '@/ui/engage/thread/threadEntry';

const byAge = (a: ThreadEntry, b: ThreadEntry) =>
  Date.parse(b.createdAt ?? '') - Date.parse(a.createdAt ?? '') || 0;

/** The messages of a conversation and the notes about it, newest first. */
export const useThreadEntries = ({ id, lastMessage }: Conversation, notesAllowed: boolean): ThreadEntry[] => {
  const isThreadHeld = useSelectorFor(() => conversationMessagesSelectors.loadedById(id), [id]);
  const messages = useSelectorFor(
    () => conversationMessagesSelectors.conversationAssociatedMessages(id),
    [id],
  );
  const notes = useSelectorFor(() => entityStoriesSelectors.commentStories(id), [id]);
  // Until the thread is there, the member already reads what the list has shown of it.
  const first = isThreadHeld ? undefined : lastMessage;
  return useMemo(
    () => [...(first ? [first] : messages), ...(notesAllowed ? notes : [])].sort(byAge),
    [first, messages, notes, notesAllowed],
  );
};
