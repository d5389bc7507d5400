import { copyArrayItem, moveItemInArray, transferArrayItem } from './listMoves';

it.each([
  [0, 2, 'bcad'],
  [3, 1, 'adbc'],
  [1, 99, 'acdb'],
  [-5, 0, 'abcd'],
])('moves from %d to %d in a copy', (from, to, moved) => {
  const list = [...'abcd'];
  expect(moveItemInArray(list, from, to).join('')).toBe(moved);
  expect(list.join('')).toBe('abcd');
});

it('moves and copies between lists in place', () => {
  const source = ['a', 'b'];
  const target = ['x'];
  transferArrayItem(source, target, 1, 7);
  expect([source, target]).toEqual([['a'], ['x', 'b']]);
  copyArrayItem(source, target, 0, 0);
  expect([source, target]).toEqual([['a'], ['a', 'x', 'b']]);
  transferArrayItem([], target, 0, 0);
  expect(target).toEqual(['a', 'x', 'b']);
  expect(moveItemInArray([], 0, 1)).toEqual([]);
});
