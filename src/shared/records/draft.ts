import type { ConversationReply } from './conversation';
import type { MediaEntity } from './media';

/** An unsent answer to a customer: all that its form holds. */
export type ReplyDraft = Partial<Omit<ConversationReply, 'medias'>> & { medias?: MediaEntity[] };

/** An unsent note for the team. Members and groups stand in its text as "{id}". */
export type NoteDraft = { text: string; medias: MediaEntity[] };

/** An unsent private answer to a public comment. */
export type PrivateReplyDraft = { text: string };

/** Why a member wants to turn a post down, not sent yet. */
export type RejectionDraft = {
  /** The words of the chosen reason. */
  rejectionReason: string;
  /** What they add to it. */
  text: string | null;
};
