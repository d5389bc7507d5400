import { createSelectorCreator, lruMemoize } from 'reselect';

const hasSameItems = (a: unknown, b: unknown) => {
  if (!Array.isArray(a) || !Array.isArray(b) || a.length !== b.length) return false;
  // A plain loop, as below.
  for (let i = 0; i < a.length; i++) if (a[i] !== b[i]) return false;
  return true;
};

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
  let last: { items: readonly T[]; results: (R | undefined)[]; picked: R[] } = {
    items: [],
    results: [],
    picked: [],
  };
  return (items: readonly T[]): R[] => {
    const results = last.results.slice(0, items.length);
    // Of use as long as the same items are picked as before. Phones take ten times as long to fill a list anew.
    let picked = items.length === last.items.length ? last.picked.slice() : undefined;
    let place = 0;
    // Plain loops: with thousands of items a function call for each of them is what costs.
    for (let i = 0; i < items.length; i++) {
      let result = results[i];
      if (items[i] !== last.items[i]) {
        result = pick(items[i]!);
        if ((result === undefined) !== (results[i] === undefined)) picked = undefined;
        else if (picked && result !== undefined) picked[place] = result;
        results[i] = result;
      }
      if (result !== undefined) place += 1;
    }
    if (!picked) {
      picked = [];
      for (const result of results) if (result !== undefined) picked.push(result);
    }
    last = { items, results, picked };
    return picked;
  };
};
