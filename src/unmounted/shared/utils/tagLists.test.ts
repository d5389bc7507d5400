import type { Tag } from '@/shared/records/tag';
import {
  filterTags,
  normalizeTagSort,
  normalizeTags,
  sortTags,
  TAG_DEFAULT_SORT,
  toSearchableTags,
} from './tagLists';

const tag = (id: string, fields: Partial<Tag> = {}): Tag => ({
  id,
  name: id,
  path: id,
  scope: [],
  isActive: true,
  ...fields,
});
const ids = (tags: Tag[]) => tags.map(({ id }) => id).join(' ');

it.each([
  ['digits count as numbers', 'name', 'ASC', 'b2 b10 c'],
  ['no date comes last, upwards', 'createdAt', 'ASC', 'c b2 b10'],
  ['no date comes last, downwards too', 'createdAt', 'DESC', 'c b2 b10'],
  ['equal creators keep the label order downwards', 'createdBy', 'DESC', 'b2 b10 c'],
] as const)('%s', (_why, sortField, sortDir, order) => {
  const tags = [
    tag('b10', { createdAt: 'never', createdBy: { id: 'ann' } }),
    tag('c', { createdAt: '2026-01-02T00:00:00Z' }),
    tag('b2', { createdBy: { id: 'ann' } }),
  ];
  expect(ids(sortTags(tags, { sortField, sortDir }, { ann: 'Ann' }))).toBe(order);
});

it('shows a tree of two levels, with tags of a missing parent at the top', () => {
  const [parent, child, grandchild, orphan] = [
    tag('parent'),
    tag('child', { parentId: 'parent' }),
    tag('grandchild', { parentId: 'child' }),
    tag('orphan', { parentId: 'gone' }),
  ];
  expect(normalizeTags([grandchild, child, parent, orphan])).toEqual([
    { tag: parent, children: [child] },
    { tag: child, parent },
    { tag: orphan, children: [] },
  ]);
});

it('takes a stored sort only when it is one of today', () => {
  const sort = { sortField: 'createdAt', sortDir: 'DESC' };
  expect(normalizeTagSort(sort)).toBe(sort);
  expect(normalizeTagSort({ ...sort, sortDir: 'desc' })).toBe(TAG_DEFAULT_SORT);
  expect(normalizeTagSort({ ...sort, sortField: 'colour' })).toBe(TAG_DEFAULT_SORT);
});

it('finds tags by name and gives all of them for an empty query', () => {
  const tags = [tag('返品'), tag('請求書'), tag('Refund')];
  expect(ids(filterTags('refnd', toSearchableTags(tags)))).toBe('Refund');
  expect(ids(filterTags('請求', toSearchableTags(tags)))).toBe('請求書');
  expect(filterTags('', toSearchableTags(tags))).toBe(tags);
});
