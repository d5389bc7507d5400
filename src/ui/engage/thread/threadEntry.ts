import type { AssociatedMessage } from '@/shared/records/message';
import type { Story } from '@/shared/records/story';

/** What stands in a thread: a message, or a note that members left for each other. */
export type ThreadEntry = AssociatedMessage | Story;

/** A note says of which kind it is, or has words of its own: those of a message stand in its content. */
export const isThreadMessage = (entry: ThreadEntry): entry is AssociatedMessage =>
  ('messageType' in entry && !!entry.messageType) || !('type' in entry || 'text' in entry);

const timeOf = ({ createdAt }: ThreadEntry) => Date.parse(createdAt ?? '');

/**
 * Messages and notes in one thread, newest first; of the same moment, messages first. While older messages are still to
 * be read, notes from before the oldest one wait for them: they would stand in the wrong place, and everything that is
 * loaded later would push them away under the reader's eyes.
 */
export const joinThread = (
  messages: readonly AssociatedMessage[],
  notes: readonly Story[],
  hasOlderMessages = false,
): ThreadEntry[] => {
  const oldest = messages[messages.length - 1];
  const start = hasOlderMessages && oldest ? timeOf(oldest) : Number.NaN;
  const shown = notes.filter((note) => !(timeOf(note) < start));
  return [...messages, ...shown].sort((a, b) => timeOf(b) - timeOf(a) || 0);
};
