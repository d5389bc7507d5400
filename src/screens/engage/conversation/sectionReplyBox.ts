import type { EngageInboxAccess } from '@/shared/utils/engageInboxAccess';

/** What the member may do in a conversation that was opened from a section of a project. */
export type SectionReplyBoxState =
  | { status: 'loading' }
  | { status: 'failed' }
  | { status: 'loaded'; access: EngageInboxAccess; canUseMacro: boolean };
