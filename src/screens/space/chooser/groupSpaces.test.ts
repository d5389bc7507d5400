import type { Space } from '@/shared/records/space';
import { groupSpaces } from './groupSpaces';

const space = (id: string, organizationId: string, isPinned = false): Space => ({
  id,
  name: id,
  organizationId,
  isPinned,
});

const titles = (spaces: Space[]) =>
  groupSpaces(spaces, [{ id: 'tea', name: 'Tea house' }], 'Favorites').map(
    ({ title, data }) => `${title}: ${data.map(({ id }) => id).join(' ')}`,
  );

it('lists pinned spaces first and again under their organization', () => {
  const spaces = [space('a', 'tea'), space('b', 'books', true), space('c', 'tea', true)];
  expect(titles(spaces)).toEqual(['Favorites: b c', 'Tea house: a c', ': b']);
  expect(titles(spaces.slice(0, 1))).toEqual(['Tea house: a']);
});

it('puts organizations with whole numbers for ids first, the others as they come', () => {
  const spaces = [space('a', 'tea'), space('b', '10'), space('c', '9'), space('d', '007')];
  expect(groupSpaces(spaces, [], '').map(({ data }) => data[0].id)).toEqual(['c', 'b', 'a', 'd']);
});
