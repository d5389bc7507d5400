import type { Member } from '@/shared/records/member';
import type { User } from '@/shared/records/user';
import type { UserGroup } from '@/shared/records/userGroup';

/** What people pickers hold. */
export type UserOrGroup = Member | UserGroup;

export const isUserGroup = (userOrGroup: UserOrGroup): userOrGroup is UserGroup => !('user' in userOrGroup);

/** Ids and names are read from here, whichever of the two it is. */
export const getUserOrGroupProps = (userOrGroup: UserOrGroup): User | UserGroup =>
  isUserGroup(userOrGroup) ? userOrGroup : userOrGroup.user;

/** Where a user and a group share a key, the user is meant. */
export const extractUserOrGroupsByValue = ({
  users,
  groups,
  value,
  valueProperty = 'id',
}: {
  users: readonly Member[];
  groups: readonly UserGroup[];
  value: readonly unknown[];
  valueProperty?: keyof User | keyof UserGroup;
}): UserOrGroup[] => {
  const byKey = new Map<unknown, UserOrGroup>();
  for (const userOrGroup of [...users, ...groups]) {
    const key = (getUserOrGroupProps(userOrGroup) as Record<string, unknown>)[valueProperty];
    if (!byKey.has(key)) byKey.set(key, userOrGroup);
  }
  return value.map((key) => byKey.get(key)).filter((userOrGroup) => userOrGroup !== undefined);
};
