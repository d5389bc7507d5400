import { getApprovalSignature, toComposePostApproval } from '@/shared/compose/approval';
import { getScheduledTime } from '@/shared/compose/scheduler';
import type { PostGroup } from '@/shared/records/postGroup';
import type { ComposePostBody, PublishPostOf } from '@/shared/records/publishPost';
import { dayjs } from '@/shared/utils/dayjs';
import { isDeepEqual } from '@/shared/utils/isDeepEqual';
import { definedFields } from '@/shared/utils/presentFields';

type StoredPost = PublishPostOf<unknown>;

const isSameApproval = ({ approval }: ComposePostBody, post: StoredPost) =>
  approval !== undefined &&
  isDeepEqual(getApprovalSignature(approval), getApprovalSignature(toComposePostApproval(post.approval)));

const isSameScheduler = ({ scheduler }: ComposePostBody, post: StoredPost) => {
  const storedTime = getScheduledTime(post.scheduler);
  return (
    scheduler?.type === 'SCHEDULED' &&
    post.scheduler?.type === 'SCHEDULED' &&
    !scheduler.additionalTimes?.length &&
    Boolean(scheduler.scheduled && storedTime && dayjs(scheduler.scheduled).isSame(storedTime))
  );
};

const isSame = (value: unknown, stored: unknown) => isDeepEqual(value ?? null, stored ?? null);

/**
 * An update of a post inside a group, without what it does not change: the service takes a post out of its group
 * for some fields, even when they come with their old value.
 */
export const withoutUnchangedGroupedPostFields = (
  body: ComposePostBody,
  post: StoredPost,
): ComposePostBody => {
  if (!post.postGroupId) return body;
  const unchanged: { [Field in keyof ComposePostBody]?: boolean } = {
    approval: isSameApproval(body, post),
    customFields: isSame(body.customFields, post.customFields),
    icon: isSame(body.icon, post.icon),
    visibility: isSame(body.visibility, post.visibility),
    scheduler: isSameScheduler(body, post),
    watchers: isDeepEqual(body.watchers, post.watchers),
    mobileNotifyUsers:
      !body.mobileNotifyUsers?.length || isDeepEqual(body.mobileNotifyUsers, post.mobileNotifyUsers),
  };
  const fields = Object.entries(body).filter(([field]) => !unchanged[field as keyof ComposePostBody]);
  return definedFields(Object.fromEntries(fields)) as ComposePostBody;
};

const isReminder = ({ type, content, isDeliveryTypeNotification }: ComposePostBody) =>
  type === 'post'
    ? (content as { isDeliveryTypeNotification?: boolean } | undefined)?.isDeliveryTypeNotification
    : isDeliveryTypeNotification;

/** Whether an update makes a grouped post one of its own. */
export const changesGroupEvictingPostFields = (
  body: ComposePostBody,
  post: StoredPost,
  postGroup?: PostGroup | null,
): boolean => {
  if (!post.postGroupId) return false;
  const { approval, mobileNotifyUsers, scheduler } = withoutUnchangedGroupedPostFields(body, post);
  const reminder = isReminder(body);
  const siblings = postGroup?.channelCustomizations?.find(({ channelId }) => channelId === post.channel?.id);
  return (
    body.type !== post.type ||
    (body.isDraft ?? false) !== ((postGroup ?? post).isDraft ?? false) ||
    (reminder !== undefined && reminder !== (post.isDeliveryTypeNotification ?? false)) ||
    scheduler?.type === 'CATEGORY' ||
    (scheduler?.type === 'SCHEDULED' && Boolean(scheduler.additionalTimes?.length)) ||
    (scheduler !== undefined && (!postGroup || (siblings?.posts?.length ?? 0) > 1)) ||
    approval !== undefined ||
    mobileNotifyUsers !== undefined
  );
};

export const toGroupedPostUpdateBody = (
  body: ComposePostBody,
  post: StoredPost,
  keepsApproval: boolean,
): ComposePostBody => {
  const update = withoutUnchangedGroupedPostFields(body, post);
  return keepsApproval && body.approval ? { ...update, approval: body.approval } : update;
};
