import type { MessageCatalog } from './MessageCatalog';

/** Merged last. A new text of the app goes here and, in the same change, to `appJa`. */
export const appEn = {
  tryAgain: 'Try again',
} as const satisfies MessageCatalog;
