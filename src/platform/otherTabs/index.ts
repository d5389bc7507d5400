export interface StoredElsewhere {
  key: string | null;
  /** The text that was kept before, and the one that is kept now. */
  before: string | null;
  after: string | null;
}

/** Whether the app can be started while it still runs elsewhere with the same storage. */
export const hasTabs = false;

/** Tells what the app keeps anew in another tab; gives the function that ends this. Phones have one app, and no tabs. */
export const onStoredElsewhere =
  (_callback: (stored: StoredElsewhere) => void): (() => void) =>
  () => {};
