import type { ReplyBox } from '@/shared/records/conversation';

/** What the member may do in a conversation, from nothing but reading up to everything. */
export type EngageInboxAccess = 'readOnly' | 'noTarget' | 'viewOnly' | 'reply' | 'moderate';

/** No value stands for a refused request, null for a conversation that cannot be answered. */
export const resolveEngageInboxAccess = (replyBox: ReplyBox | null | undefined): EngageInboxAccess => {
  if (replyBox === undefined) return 'readOnly';
  if (replyBox === null) return 'noTarget';
  if (!replyBox.replyAs?.length) return 'viewOnly';
  const { canModerate, canUseMacro } = replyBox.permissions ?? {};
  return canModerate || canUseMacro ? 'moderate' : 'reply';
};

export const engageInboxAccessAllowsNotes = (access: EngageInboxAccess) => access !== 'readOnly';

export const engageInboxAccessAllowsReply = (access: EngageInboxAccess) =>
  access === 'reply' || access === 'moderate';
