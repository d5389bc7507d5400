import type { CollisionType } from '@/shared/constants/EngageConstants';
import type { Conversation, ConversationReply } from '@/shared/records/conversation';
import type { Macro } from '@/shared/records/macro';
import type { Member } from '@/shared/records/member';
import type { UserGroup } from '@/shared/records/userGroup';
import type { OnlineMember } from '@/store/workspace/onlineMembers/actions';
import { deepMemo } from '@/ui/shared/deepMemo';
import type { NotesEditorValue } from '@/ui/shared/notesEditor/NotesEditor';

export interface MessageReplyBoxProps {
  /** Without a `replyBox` only notes can be written. */
  conversation: Conversation;
  /** Those that fit the conversation's channel; none where macros are not allowed. */
  macros: readonly Macro[];
  canUseMacro?: boolean;
  users: readonly Member[];
  groups: readonly UserGroup[];
  onlineMembers: readonly OnlineMember[];
  replyLoading: boolean;
  addNoteLoading: boolean;
  /** Whoever sends them reports failures. A text that was sent leaves its draft by itself. */
  onReply: (reply: ConversationReply) => void;
  onNoteAdd: (note: NotesEditorValue) => void;
  onTypingReply?: (collisionType: CollisionType) => void;
}

/** Where the member answers the customer or writes a note for the team. */
export const MessageReplyBox = deepMemo((_props: MessageReplyBoxProps) => null);
