import type { PostGroup } from '@/shared/records/postGroup';
import { getPostGroupCustomFields, type resolvePostGroupCapabilities } from '@/shared/utils/posts/postGroups';

export type PostGroupCapabilities = ReturnType<typeof resolvePostGroupCapabilities>;

/** What decides how a group is shown, until the service says otherwise. */
export const getPostGroupStatusDecision = ({ isDraft, state, isDeleted }: PostGroup) => ({
  isDraft,
  state,
  isDeleted,
});

export const getPostGroupCustomFieldValue = (
  customFields: PostGroup['customFields'] | null,
  fieldId: string,
) => getPostGroupCustomFields(customFields)?.[fieldId];

export const getPostGroupActivityId = ({ id }: Pick<PostGroup, 'id'>) => id;
