import { orderMedias, removeMedia, toMediaKeys } from './mediaOrder';

it.each<[string, string[], string[], string[]]>([
  ['as they were dropped', ['a', 'b', 'c'], ['c', 'a', 'b'], ['c', 'a', 'b']],
  ['what arrived during the drag is kept', ['a', 'b', 'new'], ['b', 'a'], ['b', 'a', 'new']],
  ['what went during the drag stays away', ['a', 'c'], ['c', 'b', 'a'], ['c', 'a']],
  ['the same picture twice', ['a', 'a', 'b'], ['b', 'a 1', 'a'], ['b', 'a', 'a']],
])('media in a new order: %s', (_why, ids, keys, ordered) => expect(orderMedias(ids, keys)).toEqual(ordered));

it('removes the one that was meant of two alike', () => {
  const ids = ['a', 'b', 'a'];
  expect(toMediaKeys(ids)).toEqual(['a', 'b', 'a 1']);
  expect(removeMedia(ids, 'a 1')).toEqual(['a', 'b']);
});
