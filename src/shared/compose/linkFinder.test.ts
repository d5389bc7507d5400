import { extractUrlsFromText, isMetaDomain } from './linkFinder';

it.each([
  [
    'as they were written, in order',
    'See Example.com:8080/a?b=c. Or https://x.org!',
    ['Example.com:8080/a?b=c', 'https://x.org'],
  ],
  [
    'Japanese beside an address is none of it',
    'これはhttps://example.com/aです。example.jp、',
    ['https://example.com/a', 'example.jp'],
  ],
  [
    'nor are arrows and emoji',
    'Sale 👉https://example.com/a🎉 →example.com❤️ https://x.org👨‍👩‍👧',
    ['https://example.com/a', 'example.com', 'https://x.org'],
  ],
  [
    'nor are signs and curly quotes',
    '“https://example.com/a”‼️ https://example.com/b※先着順 example.com… «x.org/1»™ x.org/2️⃣ ’example.jp’s',
    ['https://example.com/a', 'https://example.com/b', 'example.com', 'x.org/1', 'x.org/', 'example.jp'],
  ],
  ['no e-mail addresses', 'jane@example.com mailto:jane@example.com', []],
  ['no other schemes', 'ftp://example.com/a javascript:alert(1) //example.com', []],
  ['no version numbers', 'Version 10.0.0.1 is out', []],
  ['nothing', '', []],
])('finds the links of a text: %s', (_why, text, links) => {
  expect(extractUrlsFromText(text)).toEqual(links);
});

it('knows the hosts of one family by name', () => {
  expect(['https://m.Facebook.com/a', 'https://example.com', 'no address'].map(isMetaDomain)).toEqual([
    true,
    false,
    false,
  ]);
});
