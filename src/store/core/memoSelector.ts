import { createSelectorCreator, lruMemoize } from 'reselect';

const hasSameItems = (a: unknown, b: unknown) =>
  Array.isArray(a) && Array.isArray(b) && a.length === b.length && a.every((item, i) => item === b[i]);

/**
 * A selector that remembers its last result and gives it again while every input is the same value, or while
 * the new list would hold the very same items: nobody draws anew for a change that they don't show.
 * Only the last one: records of an organization that was left must not stay in memory.
 */
export const createMemoSelector = createSelectorCreator({
  memoize: lruMemoize,
  memoizeOptions: { resultEqualityCheck: hasSameItems },
  argsMemoize: lruMemoize,
  devModeChecks: { inputStabilityCheck: 'never', identityFunctionCheck: 'never' },
});

/**
 * What `pick` makes of each item of a long list, without those of which it makes nothing. It is asked only about
 * items that are new at their place since the last time: one changed record among thousands costs one question.
 */
export const createPicker = <T, R>(pick: (item: T) => R | undefined) => {
  let last: { items: readonly T[]; results: (R | undefined)[] } = { items: [], results: [] };
  return (items: readonly T[]): R[] => {
    const results: (R | undefined)[] = [];
    const picked: R[] = [];
    // Plain loops: with thousands of items a function call for each of them is what costs.
    for (let i = 0; i < items.length; i++) {
      const result = items[i] === last.items[i] ? last.results[i] : pick(items[i]);
      results.push(result);
      if (result !== undefined) picked.push(result);
    }
    last = { items, results };
    return picked;
  };
};
