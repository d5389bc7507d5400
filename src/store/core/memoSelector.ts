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
