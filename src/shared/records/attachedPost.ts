import type { Attachment } from './attachment';
import type { ConversationParticipant } from './conversation';

/** A network post or message to which a new post refers. */
export type AttachedPost = {
  id?: string;
  network?: string;
  text?: string;
  attachments?: Attachment[];
  user?: Partial<ConversationParticipant> & { username?: string };
  createdAt?: string;
  medias?: { type?: string; mediaUrl?: string }[];
  permalink?: string;
};
