import type { Member } from '@/shared/records/member';
import type { StoryChange } from '@/shared/records/story';

/** Names of the members with these user ids, in the order of the ids. */
export const getMemberNames = (userIds: readonly unknown[], users: readonly Member[]) => {
  const names = new Map<unknown, string | undefined>(users.map(({ user }) => [user.id, user.name]));
  return userIds.map((id) => names.get(id)).filter((name) => !!name);
};

const toText = (value: unknown): string => {
  if (value === null || value === undefined) return '';
  return typeof value === 'object' ? JSON.stringify(value) : String(value);
};

/** A value before or after a change, as a member reads it. */
export const getChangeText = (
  value: unknown,
  { fieldName }: Pick<StoryChange, 'fieldName'>,
  users: readonly Member[],
) => {
  if (!Array.isArray(value)) return toText(value);
  return (fieldName === 'approvers' ? getMemberNames(value, users) : value.map(toText)).join(', ');
};
