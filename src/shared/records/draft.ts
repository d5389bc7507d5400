import type { ComposePageValueV1 } from './composeValue';
import type { ConversationReply } from './conversation';
import type { MacroAction } from './macro';
import type { MediaEntity } from './media';
import type { PublishPost } from './publishPost';

/** An unsent answer to a customer: all that its form holds, with a place for each of its media that is not up yet. */
export type ReplyDraft = Partial<Omit<ConversationReply, 'medias'>> & { medias?: MediaEntity[] };

/** What a macro does once the note is there that it was picked for. */
export type NoteMacro = { id: string; actions: MacroAction[] };

/** An unsent note for the team. Members and groups stand in its text as "{id}". */
export type NoteDraft = { text: string; medias: MediaEntity[]; macro?: NoteMacro };

/** An unsent private answer to a public comment. */
export type PrivateReplyDraft = { text: string };

/** Why a member wants the service to forget a message, not sent yet. */
export type DeletionDraft = { text: string };

/** Why a member wants to turn a post down, not sent yet. */
export type RejectionDraft = {
  /** The words of the chosen reason. */
  rejectionReason: string;
  /** What they add to it. */
  text: string | null;
  /** When the post had last changed that they saw as they wrote. */
  version?: string;
  /** They have closed the sheet over it, which opens no more by itself. */
  isClosed?: boolean;
};

/** What a member has changed of a stored post, or of a copy of it, and not saved yet. */
export type UnsavedEdit = {
  /** As it was when they began. */
  post: PublishPost;
  /** As the composer has opened it. */
  opened: ComposePageValueV1;
  /** What they have made of it: JSON, like the draft of a new post. */
  draft: string;
  /** It is to go out as another post. */
  isCopy?: boolean;
};
