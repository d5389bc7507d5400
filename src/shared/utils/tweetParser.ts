import type * as TweetParser from 'twitter-text';

let parser: typeof TweetParser | undefined;

/** X's own rules for counting and linking text. Loaded when first needed, since that takes some 80 ms. */
export const tweetParser = (): typeof TweetParser => {
  parser ??= require('twitter-text') as typeof TweetParser;
  return parser;
};
