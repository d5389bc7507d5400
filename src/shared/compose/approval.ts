import type { ComposePreferences } from '@/shared/records/composeValue';
import type { ComposeApprovalValue, PostApproval } from '@/shared/records/publishPost';

export const getComposeApprovalInitialValue = (preferences?: ComposePreferences | null) => ({
  type: 'NONE' as ComposeApprovalValue['type'],
  users: [] as string[],
  workflow: null as string | null,
  suppressNotification: preferences?.suppressApprovalNotification ?? false,
});

/** The choices for every type, as the approval block edits them. */
type ComposeApprovalInner = ReturnType<typeof getComposeApprovalInitialValue>;

/** A choice of approvers that names nobody is none. */
export const composeApprovalInnerToOuter = ({
  type,
  users,
  workflow,
  suppressNotification,
}: { [Key in keyof ComposeApprovalInner]?: ComposeApprovalInner[Key] | null }): ComposeApprovalValue => {
  const suppress = { suppressNotification: suppressNotification ?? false };
  if (type === 'USERS' && users?.length) return { type, users, ...suppress };
  if (type === 'WORKFLOW' && workflow) return { type, workflow, ...suppress };
  return { type: 'NONE' };
};

export const composeApprovalOuterToInner = (
  approval: ComposeApprovalValue | null | undefined,
  preferences: ComposePreferences,
): ComposeApprovalInner => ({ ...getComposeApprovalInitialValue(preferences), ...approval });

/** The approval of a stored post, as the composer keeps it. */
export const toComposePostApproval = (approval: PostApproval | null | undefined): ComposeApprovalValue => {
  const suppressNotification = approval?.suppressNotification ?? false;
  if (approval?.type === 'USERS' && approval.users) {
    return { type: 'USERS', users: approval.users, suppressNotification };
  }
  if (approval?.type === 'WORKFLOW' && approval.workflow) {
    return { type: 'WORKFLOW', workflow: approval.workflow.id, suppressNotification };
  }
  return { type: 'NONE' };
};

/** The same for every way of writing the same approval. */
export const getApprovalSignature = (approval: ComposeApprovalValue): ComposeApprovalValue => {
  if (approval.type === 'NONE') return { type: 'NONE' };
  const suppressNotification = approval.suppressNotification === true;
  return approval.type === 'USERS'
    ? { type: 'USERS', users: [...new Set(approval.users)].sort(), suppressNotification }
    : { type: 'WORKFLOW', workflow: approval.workflow, suppressNotification };
};
