import type { AssociatedMessage } from '@/shared/records/message';
import type { Story } from '@/shared/records/story';

/** What stands in a thread: a message, or a note that members left for each other. */
export type ThreadEntry = AssociatedMessage | Story;

export const isThreadMessage = (entry: ThreadEntry): entry is AssociatedMessage =>
  'messageType' in entry && !!entry.messageType;

/** The service has deleted its own copy. */
export const isPurged = ({ deletedBy }: AssociatedMessage) => deletedBy?.isPurgeRequest === true;
