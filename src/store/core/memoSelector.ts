import { createSelectorCreator, lruMemoize } from 'reselect';

/**
 * A selector that remembers its last result and gives it again while every input is the same value.
 * Only the last one: records of an organization that was left must not stay in memory.
 */
export const createMemoSelector = createSelectorCreator({
  memoize: lruMemoize,
  argsMemoize: lruMemoize,
  devModeChecks: { inputStabilityCheck: 'never', identityFunctionCheck: 'never' },
});
