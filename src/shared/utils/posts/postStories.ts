import type { Member } from '@/shared/records/member';
import type { StoryOf } from '@/shared/records/story';

type NamedMember = { user: Pick<Member['user'], 'id' | 'name'> };

/** The names behind the ids, for the old and the new value of a changed list of approvers. */
export const mapApproversDiffValue = (
  members: readonly NamedMember[],
  userIds: readonly string[],
): string[] => {
  const names = new Map(members.map(({ user }) => [user.id, user.name]));
  return userIds.flatMap((id) => names.get(id) || []);
};

/** Whose phones were reminded to publish the post. */
export const getNotificationStoryNotifiedMembers = (
  { publishPostDeliveryTypeNotification }: Pick<StoryOf<unknown>, 'publishPostDeliveryTypeNotification'>,
  members: readonly NamedMember[],
): string[] => mapApproversDiffValue(members, publishPostDeliveryTypeNotification?.userIds ?? []);
