import { filterUsers, findUserById, getUserSelectListItems, toSearchableUsers } from './usersAndGroups';

const kim = { user: { id: 'kim', name: 'Kim' }, organizationId: 'o' };
const group = { id: 'twin', name: 'Twin group' };

it('finds a group before the user of the same id', () => {
  const twin = { user: { id: 'twin', name: 'Twin user' }, organizationId: 'o' };
  expect(findUserById('twin', [kim, twin], [group])).toBe(group);
});

it('searches the rows of a people list without their headers', () => {
  const users = getUserSelectListItems([kim], [group], []);
  expect(users.map(({ isHeader, type }) => [isHeader, type])).toEqual([
    [true, 'userGroup'],
    [false, 'userGroup'],
    [true, 'member'],
    [false, 'member'],
  ]);
  const searchIndex = toSearchableUsers(users);
  expect(filterUsers('kim', { users, searchIndex })).toEqual([users[3]]);
  expect(filterUsers('', { users, searchIndex })).toBe(users);
});
