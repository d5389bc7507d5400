import type { Conversation } from '@/shared/records/conversation';
import { engageInboxAccessAllowsNotes, engageInboxAccessAllowsReply } from '@/shared/utils/engageInboxAccess';
import type { SectionReplyBoxState } from './useFetchSectionConversation';

interface Opened {
  conversation: Pick<Conversation, 'permissions' | 'replyBox'>;
  /** Where a project shows it; else it was opened from the inbox. */
  section?: object;
  replyBox?: SectionReplyBoxState;
  /** The inbox has refused the member a reply box. */
  isReadOnly?: boolean;
}

interface Rights {
  notesAllowed: boolean;
  /** Also all else that the customer or the network would see. */
  replyAllowed: boolean;
  /** To open the contact, and to translate and sort single messages. */
  detailsAllowed: boolean;
  canUseMacro: boolean;
  stateChangeAllowed: boolean;
}

/** What the member may do: in the inbox all that is not refused, in a project what the section grants. */
export const getConversationRights = ({ conversation, section, replyBox, isReadOnly }: Opened): Rights => {
  if (!section) {
    return {
      notesAllowed: true,
      replyAllowed: !isReadOnly,
      detailsAllowed: true,
      canUseMacro: !isReadOnly && conversation.replyBox?.permissions?.canUseMacro !== false,
      stateChangeAllowed: true,
    };
  }
  const loaded = replyBox?.status === 'loaded' ? replyBox : undefined;
  const replyAllowed = !!loaded && engageInboxAccessAllowsReply(loaded.access);
  return {
    notesAllowed: !!loaded && engageInboxAccessAllowsNotes(loaded.access),
    replyAllowed,
    detailsAllowed: replyAllowed,
    canUseMacro: !!loaded?.canUseMacro,
    stateChangeAllowed: !!conversation.permissions?.canModerate,
  };
};
