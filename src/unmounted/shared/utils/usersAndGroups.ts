import type Fuse from 'fuse.js';
import type { Member } from '@/shared/records/member';
import type { User } from '@/shared/records/user';
import type { UserGroup } from '@/shared/records/userGroup';
import type { UserOrGroup } from '@/shared/utils/usersAndGroups';
import { createFuzzyIndex } from '@/unmounted/shared/utils/fuzzyIndex';

export type UserSelectListItem = {
  /** Opens the rows of its type. */
  isHeader: boolean;
  type: 'userGroup' | 'member' | 'externalMember';
  userOrGroup?: User | UserGroup;
  member?: Member;
};

type UserSearch = { users: UserSelectListItem[]; searchIndex: Fuse<UserSelectListItem> };

/** Where a user and a group share an id, the group is meant. */
export const findUserById = (
  id: string,
  members: readonly Member[],
  groups: readonly UserGroup[],
): UserOrGroup | undefined =>
  groups.find((group) => group.id === id) ?? members.find(({ user }) => user.id === id);

const withHeader = (
  type: UserSelectListItem['type'],
  rows: Pick<UserSelectListItem, 'userOrGroup' | 'member'>[],
) =>
  rows.length > 0
    ? [{ isHeader: true, type }, ...rows.map((row) => ({ isHeader: false, type, ...row }))]
    : [];

const memberRow = (member: Member) => ({ userOrGroup: member.user, member });

export const getUserSelectListItems = (
  members: readonly Member[],
  groups: readonly UserGroup[],
  externalMembers: readonly Member[],
): UserSelectListItem[] => [
  ...withHeader(
    'userGroup',
    groups.map((userOrGroup) => ({ userOrGroup })),
  ),
  ...withHeader('member', members.map(memberRow)),
  ...withHeader('externalMember', externalMembers.map(memberRow)),
];

export const toSearchableUsers = (users: UserSelectListItem[]): Fuse<UserSelectListItem> =>
  createFuzzyIndex(users, ['userOrGroup.name']);

export const filterUsers = (query: string, { users, searchIndex }: UserSearch): UserSelectListItem[] =>
  query ? searchIndex.search(query).map(({ item }) => item) : users;
