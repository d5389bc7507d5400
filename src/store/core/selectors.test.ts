/*
 * Checks the entity selectors on hand-made root states with a single slice, `items`. `rootWith`
 * builds such a state and `itemsOf` reads the slice from it. Some cases compare values, others use
 * `toBe`, because callers may rely on getting the same list object again.
 */
import type { EntityState } from './entityAdapter';
import type { RootState } from './rootState';
import { BaseEntitySelectors, type SpaceBound, SpacelessEntitySelectors } from './selectors';

type Item = SpaceBound & { id: string };

/**
 * Passing `items` separately lets ids and records disagree, as with an id whose record is gone.
 */
const rootWith = (ids: string[], currentItemId?: string, items: Item[] = ids.map((id) => ({ id }))) =>
  ({
    items: { ids, entities: Object.fromEntries(items.map((item) => [item.id, item])), currentItemId },
  }) as unknown as RootState;

const itemsOf = (root: RootState) => (root as unknown as { items: EntityState<Item> }).items;
const selectors = new BaseEntitySelectors<Item>(itemsOf);

it('reads a slice that is not there as an empty one', () => {
  const root = {} as RootState;
  expect(selectors.all(root)).toBe(selectors.EMPTY_ARRAY);
  expect([selectors.length(root), selectors.empty(root), selectors.currentItem(root)]).toEqual([
    0,
    true,
    undefined,
  ]);
});

it('leaves out ids without a record, but counts them', () => {
  const root = rootWith(['a', 'gone'], 'gone', [{ id: 'a' }]);
  expect(selectors.all(root)).toEqual([{ id: 'a' }]);
  expect([selectors.length(root), selectors.currentItem(root)]).toEqual([2, undefined]);
  // A bare lookup of this id on a plain object would give the function inherited from
  // `Object.prototype`.
  expect(selectors.itemById('constructor')(root)).toBeUndefined();
});

// The neighbours wrap around: before `a` in three ids comes position (0 - 1 + 3) % 3 = 2, which is
// `c`. A single id or an unknown one has none.
it.each([
  [['a'], 'a', undefined, undefined],
  [['a', 'b'], 'a', 'b', 'b'],
  [['a', 'b', 'c'], 'a', 'c', 'b'],
  [['a', 'b', 'c'], 'x', undefined, undefined],
])('in %j the neighbours of %s are %s and %s', (ids, id, before, after) => {
  const root = rootWith(ids);
  expect([selectors.prevItemId(id)(root), selectors.nextItemId(id)(root)]).toEqual([before, after]);
});

it('computes nothing anew while its inputs are the same', () => {
  const root = rootWith(['a', 'b']);
  const first = selectors.all(root);
  // The copied root is a new object, but its slice is the same one.
  expect(selectors.all({ ...root })).toBe(first);
});

// The second root has a new map and a changed `b`, while `a`, the only record asked for, is the
// same object.
it('gives the same list while other records change', () => {
  const a = { id: 'a' };
  const ofA = selectors.itemsByIds(['a']);
  const first = ofA(rootWith(['a', 'b'], undefined, [a, { id: 'b' }]));
  expect(ofA(rootWith(['a', 'b'], undefined, [a, { id: 'b', spaceId: '3' }]))).toBe(first);
});

it.each([
  ['in every space', { spaceIds: null }, [undefined, '3', '4', '5']],
  ['in the spaces of its list', { spaceIds: ['3', '4'], spaceId: '5' }, ['3', '4']],
  ['nowhere with an empty list', { spaceIds: [], spaceId: '3' }, []],
  ['in its one space when it has no list', { spaceId: '3' }, ['3']],
  ['nowhere without either', {}, []],
])('shows a record of the organization %s', (_where, item, spaces) => {
  // `undefined` stands for no current space; a record without either field must stay hidden there
  // too, although its `spaceId` equals it.
  const shownIn = [undefined, '3', '4', '5'].filter((spaceId) => {
    const spaceless = new SpacelessEntitySelectors<Item>(itemsOf, { currentItemId: () => spaceId });
    return spaceless.all(rootWith(['a'], undefined, [{ id: 'a', ...item }])).length > 0;
  });
  expect(shownIn).toEqual(spaces);
});
