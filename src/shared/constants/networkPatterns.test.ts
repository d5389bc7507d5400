/*
 * Pins down what the patterns for hashtags, mentions, handles and post links accept and where a
 * match ends. The first table compares all matches in a text, the second only the captured post
 * id.
 */
import { BlueskyConstants } from './BlueskyConstants';
import { InstagramConstants } from './InstagramConstants';
import { TwitterConstants } from './TwitterConstants';

const hashtags = InstagramConstants.HASHTAG_REGEX;
const mentions = InstagramConstants.USERNAME_WITH_DELIMITER_REGEX;
const handles = BlueskyConstants.USERNAME_WITH_DELIMITER_REGEX;

it.each<[string, RegExp, string, string[]]>([
  ['an underscore ends a hashtag', hashtags, '#summer_sale', ['#summer']],
  [
    'letters of every script and emoji continue it',
    hashtags,
    '#夏のセール🌻、#café 2',
    ['#夏のセール🌻', '#café'],
  ],
  ['a skin tone ends it', hashtags, '#hi👋🏽x', ['#hi👋']],
  ['a "#" alone is none', hashtags, '# a #! #', []],
  ['a mention needs two characters', mentions, '@a @ab @jane.doe_1', ['@ab', '@jane.doe_1']],
  ['a handle has at most three labels', handles, 'hi @jane.bsky.social.extra', ['@jane.bsky.social']],
  ['a first label of 19 characters is none', handles, '@abcdefghijklmnopqrs.bsky.social', []],
])('%s', (_why, pattern, text, found) => {
  // `matchAll` throws on a pattern without the global flag, so the three patterns must keep it.
  expect([...text.matchAll(pattern)].map(([match]) => match)).toEqual(found);
});

// The last row guards the escaping of dots in the host names: an unescaped dot would let 'xacom'
// pass for 'x.com'.
it.each([
  ['https://x.com/jane/status/123?s=20', '123'],
  ['mobile.Twitter.com/jane_d/status/45', '45'],
  ['https://x.com/jane/status/abc', undefined],
  ['see https://x.com/jane/status/123', undefined],
  ['https://notx.com/jane/status/123', undefined],
  ['https://xacom/jane/status/123', undefined],
])('the post id in %s', (link, id) => {
  // A link that doesn't match makes `exec` return null, which the optional chaining turns into the
  // undefined of the table.
  expect(TwitterConstants.LINK_REGEX.exec(link)?.groups?.tweetId).toBe(id);
});
