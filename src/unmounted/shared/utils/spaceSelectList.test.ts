import { filterSpaceItems, getSpaceSelectListItems, toSearchableSpaceItems } from './spaceSelectList';

const spaces = [
  { id: 'a', name: 'Acme Japan', organizationId: 'o1', isPinned: true },
  { id: 'b', name: 'Bakery', organizationId: 'o1' },
  { id: 'c', name: 'Corner shop', organizationId: 'o2' },
];
const organizations = [
  { id: 'o1', name: 'One' },
  { id: 'o2', name: 'Two' },
  { id: 'o3', name: 'Three' },
];
const rows = getSpaceSelectListItems(spaces, organizations);
const shape = (items: typeof rows) =>
  items.map((row) => [row.id, row.spaces?.map(({ id }) => id).join(), row.isDraggable]);

it('lists pinned spaces first and again under their organization', () => {
  expect(shape(rows)).toEqual([
    ['pinnedSpaces', undefined, undefined],
    ['a_pinned', undefined, undefined],
    ['o1', 'a,b', true],
    ['o2', 'c', false],
    ['o3_noSpaces', undefined, undefined],
  ]);
  expect(getSpaceSelectListItems([spaces[1]], [])).toEqual([]);
});

it.each([
  ['an empty query keeps every row', '', rows.map(({ id }) => id)],
  ['a match far inside the name counts', 'japan', ['o1']],
  ['no match leaves nothing', 'zzz', []],
])('%s', (_why, query, ids) => {
  const found = filterSpaceItems(query, { folderItems: rows, searchIndex: toSearchableSpaceItems(rows) });
  expect(found.map(({ id }) => id)).toEqual(ids);
  if (query === 'japan') expect(shape(found)).toEqual([['o1', 'a', true]]);
});
