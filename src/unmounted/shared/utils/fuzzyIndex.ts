import type Fuse from 'fuse.js';
import type { IFuseOptions } from 'fuse.js';

/** An index for searches that forgive typing errors. Its library is loaded with the first one. */
export const createFuzzyIndex = <Item>(
  items: readonly Item[],
  keys: string[],
  options?: IFuseOptions<Item>,
): Fuse<Item> => {
  // The browser's bundle gets the ES module, everyone else the plain one.
  const loaded: typeof Fuse & { default?: typeof Fuse } = require('fuse.js');
  return new (loaded.default ?? loaded)(items, { keys, threshold: 0.25, ...options });
};
