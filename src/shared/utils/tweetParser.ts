import type * as TweetParser from 'twitter-text';

let parser: typeof TweetParser | undefined;

/** X's own rules for counting and linking text. Loaded when first needed, since that takes some 80 ms. */
export const tweetParser = (): typeof TweetParser => {
  if (!parser) {
    // The browser's bundle gets the ES module, everyone else the plain one.
    const loaded: typeof TweetParser & { default?: typeof TweetParser } = require('twitter-text');
    parser = loaded.default ?? loaded;
  }
  return parser;
};
