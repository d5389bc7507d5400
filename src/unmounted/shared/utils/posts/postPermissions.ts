import type { SocialProfile } from '@/shared/records/profile';
import type { PublishPostOf } from '@/shared/records/publishPost';
import type { ProfilePermissions, SpaceMembership } from '@/shared/records/space';

type Post = PublishPostOf<unknown>;
type Membership = Pick<SpaceMembership, 'isAdmin'> | null | undefined;

/** Admins of the space may do everything on each of its channels. */
export const hasPostPermission = (
  channel: Pick<SocialProfile, 'id'> | undefined,
  membership: Membership,
  permission: ProfilePermissions[string][number],
  profilePermissions: ProfilePermissions | null | undefined,
): boolean =>
  Boolean(membership?.isAdmin || (channel && profilePermissions?.[channel.id]?.includes(permission)));

export const canApprovePost = (
  { channel }: Pick<Post, 'channel'>,
  membership: Membership,
  profilePermissions: ProfilePermissions | null | undefined,
) => hasPostPermission(channel, membership, 'POST_APPROVE', profilePermissions);

export const canBoostPost = (
  { channel, state }: Pick<Post, 'channel' | 'state'>,
  membership: Membership,
  profilePermissions: ProfilePermissions | null | undefined,
) =>
  (channel?.type === 'fb_page' || channel?.type === 'fb_ig_business') &&
  state === 'SENT' &&
  hasPostPermission(channel, membership, 'POST_CREATE', profilePermissions);

export const canLikePost = ({
  channel,
  state,
  isDeleted,
  messageId,
}: Pick<Post, 'channel' | 'state' | 'isDeleted' | 'messageId'>) =>
  channel?.network === 'twitter' && state === 'SENT' && !isDeleted && Boolean(messageId);

export const canRepostFbLiPost = ({
  channel,
  type,
  isDeleted,
}: Pick<Post, 'channel' | 'type' | 'isDeleted'>) =>
  (channel?.network === 'facebook' || channel?.network === 'linkedin') && type !== 'stories' && !isDeleted;

export const canScheduleRetweet = ({ channel, isDeleted }: Pick<Post, 'channel' | 'isDeleted'>) =>
  channel?.network === 'twitter' && !isDeleted;

export const canBulkApprovePosts = (membership: Membership) => Boolean(membership?.isAdmin);
export const canBulkDeletePosts = canBulkApprovePosts;

const isOpenToSuggestions = ({
  type,
  state,
  scheduleTimeHasPassed,
}: Pick<Post, 'type' | 'state' | 'scheduleTimeHasPassed'>) =>
  type === 'post' && !scheduleTimeHasPassed && state !== 'SENT' && state !== 'SENT_VIA_NOTIFICATION';

export const canPostSuggestEdits = (
  post: Pick<Post, 'type' | 'state' | 'scheduleTimeHasPassed' | 'permission'>,
): boolean =>
  post.state === 'APPROVAL' &&
  isOpenToSuggestions(post) &&
  Boolean(post.permission?.canSuggest ?? post.permission?.canApprove);

export const canShowPostSuggestions = (
  post: Pick<Post, 'type' | 'state' | 'scheduleTimeHasPassed' | 'suggestions'>,
): boolean =>
  isOpenToSuggestions(post) && Boolean(post.suggestions?.some(({ status }) => status === 'pending'));
