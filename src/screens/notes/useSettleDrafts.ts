import { useEffect } from 'react';
import type { OwnEntry } from '@/core/drafts/Draft';
import { drafts } from '@/core/drafts/drafts';
import { useAppSelector, useSelectorFor } from '@/store/core/hooks';
import { entityStoriesSelectors } from '@/store/workspace/entityStories/slice';
import { userSelectors } from '@/store/workspace/user/slice';
import { isThreadMessage, type ThreadEntry } from '@/ui/engage/thread/threadEntry';

const timeOf = ({ createdAt }: ThreadEntry) => Date.parse(createdAt ?? '') || 0;

/** Tells the unsent texts of a record what stands in its thread from the member's own hand. */
export const compareDrafts = (
  recordId: string,
  entries: readonly ThreadEntry[],
  memberId: string,
  areNotesHeld: boolean,
) => {
  const own: Record<'reply' | 'note', OwnEntry[]> = { reply: [], note: [] };
  for (const entry of entries) {
    const createdAt = timeOf(entry);
    if (isThreadMessage(entry)) {
      if (entry.createdBy?.id === memberId) own.reply.push({ text: entry.content?.text, createdAt });
    } else if (entry.actor?.userId === memberId) own.note.push({ text: entry.text, createdAt });
  }
  const newest = Math.max(0, ...entries.map(timeOf));
  if (entries.some(isThreadMessage)) drafts.of(recordId, 'reply').compare(newest, own.reply);
  // An old note that comes later must not be taken for the one that was sent meanwhile.
  if (areNotesHeld) drafts.of(recordId, 'note').compare(newest, own.note);
};

/** One whose answer was lost, or came when the app was closed, is found there, and must not be sent again. */
export const useSettleDrafts = (recordId: string, entries: readonly ThreadEntry[], isLoaded = true) => {
  const memberId = useAppSelector(userSelectors.id);
  const areNotesHeld = useSelectorFor(() => entityStoriesSelectors.fetchedById(recordId), [recordId]);
  useEffect(() => {
    if (isLoaded && memberId) compareDrafts(recordId, entries, memberId, areNotesHeld);
  }, [areNotesHeld, entries, isLoaded, memberId, recordId]);
};
