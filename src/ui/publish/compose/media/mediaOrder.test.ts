import { moveMedia, removeMedia, toMediaKeys } from './mediaOrder';

it.each<[string, string[], dragged: string, shown: string[], string[]]>([
  ['to the front', ['a', 'b', 'c'], 'c', ['c', 'a', 'b'], ['c', 'a', 'b']],
  ['to the end', ['a', 'b', 'c'], 'a', ['b', 'c', 'a'], ['b', 'c', 'a']],
  ['while another one arrives', ['a', 'b', 'new'], 'b', ['b', 'a'], ['b', 'a', 'new']],
  ['while its neighbour goes', ['a', 'c'], 'c', ['b', 'c', 'a'], ['c', 'a']],
  ['while it goes itself', ['a', 'b'], 'c', ['c', 'a', 'b'], ['a', 'b']],
  ['before one that still goes up', ['up', 'b', 'c'], 'c', ['c', 'b'], ['c', 'up', 'b']],
  [
    'behind another, and not behind what still goes up there',
    ['a', 'up', 'b', 'c'],
    'c',
    ['a', 'c', 'b'],
    ['a', 'c', 'up', 'b'],
  ],
  ['of two alike', ['a', 'a', 'b'], 'b', ['b', 'a', 'a 1'], ['b', 'a', 'a']],
])('a medium is dragged %s', (_where, ids, dragged, shown, moved) =>
  expect(moveMedia(ids, dragged, shown)).toEqual(moved),
);

it('removes the one that was meant of two alike', () => {
  const ids = ['a', 'b', 'a'];
  expect(toMediaKeys(ids)).toEqual(['a', 'b', 'a 1']);
  expect(removeMedia(ids, 'a 1')).toEqual(['a', 'b']);
});
