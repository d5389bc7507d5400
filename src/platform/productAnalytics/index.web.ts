import type { ProductAnalytics } from './ProductAnalytics';

/** The browser serves development and tests: nothing is counted there. */
export const productAnalytics: ProductAnalytics = {
  start: () => {},
  track: () => {},
  setUserId: () => {},
  setUserProperties: () => {},
  setGroup: () => {},
  reset: () => {},
};
