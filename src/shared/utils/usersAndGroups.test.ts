import { extractUserOrGroupsByValue, getUserOrGroupProps } from './usersAndGroups';
import { visibilityInnerToOuter, visibilityOuterToInner } from './visibility';

const kim = { user: { id: 'kim', name: 'Kim' }, organizationId: 'o' };
const twin = { user: { id: 'twin', name: 'Twin user' }, organizationId: 'o' };
const group = { id: 'twin', name: 'Twin group' };

it.each([
  ['nothing said: everyone', undefined, 'all', []],
  ['everyone, whatever the list says', { visibleToAll: true, userOrGroupIds: ['kim'] }, 'all', ['kim']],
  ['a list', { visibleToAll: false, userOrGroupIds: ['kim'] }, 'other', ['kim']],
  ['nobody else', { visibleToAll: false, userOrGroupIds: null }, 'me', []],
] as const)('reads who may see a record: %s', (_why, outer, sharedWith, userOrGroupIds) =>
  expect(visibilityOuterToInner(outer as never)).toEqual({ sharedWith, userOrGroupIds }),
);

it.each([
  ['no value shares with nobody', undefined, { visibleToAll: false, userOrGroupIds: [] }],
  [
    'everyone needs no list',
    { sharedWith: 'all', userOrGroupIds: ['kim'] },
    { visibleToAll: true, userOrGroupIds: null },
  ],
  [
    'only me drops the list',
    { sharedWith: 'me', userOrGroupIds: ['kim'] },
    { visibleToAll: false, userOrGroupIds: [] },
  ],
  [
    'others keep it',
    { sharedWith: 'other', userOrGroupIds: ['kim'] },
    { visibleToAll: false, userOrGroupIds: ['kim'] },
  ],
] as const)('writes who may see a record: %s', (_why, inner, outer) =>
  expect(visibilityInnerToOuter(inner as never)).toEqual(outer),
);

it('finds users and groups by their key', () => {
  const people = { users: [kim, twin], groups: [group] };
  expect(extractUserOrGroupsByValue({ ...people, value: ['twin', 'gone', 'kim'] })).toEqual([twin, kim]);
  expect(extractUserOrGroupsByValue({ ...people, value: ['Twin group'], valueProperty: 'name' })).toEqual([
    group,
  ]);
  expect(getUserOrGroupProps(kim)).toBe(kim.user);
});
