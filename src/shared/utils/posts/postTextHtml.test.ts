import type { SocialNetwork } from '@/shared/constants/EntityConstants';
import { getPostTextHtml } from './postTextHtml';

/** Links as "[label](address)", which is easier to read. */
const show = (html: string) => html.replace(/<a [^>]*href="([^"]*)"[^>]*>([^<]*)<\/a>/g, '[$2]($1)');

const entity = (network: string, id: string, name: string, link?: string) => ({ network, id, name, link });

it.each<[string, SocialNetwork, string, string]>([
  [
    'markup from outside stays text',
    'facebook',
    '<img src=x onerror="a()"> & <b>#x</b>',
    '&lt;img src=x onerror=&quot;a()&quot;&gt; &amp; &lt;b&gt;[#x](https://www.facebook.com/hashtag/x)&lt;/b&gt;',
  ],
  [
    'no address of another scheme',
    'threads',
    'javascript:alert(1) data:text/html,x',
    'javascript:alert(1) data:text/html,x',
  ],
  [
    'X: a long link is shown shorter',
    'twitter',
    'see https://example.com/abcdefghijklmnopqrstuvwxyz',
    'see [example.com/abcdefghijklmnopqrstuvw…](https://example.com/abcdefghijklmnopqrstuvwxyz)',
  ],
  [
    'X: tags, people and shares',
    'twitter',
    '#夏 @jane $TSLA',
    '[#夏](https://x.com/hashtag/%E5%A4%8F) [@jane](https://x.com/jane) [$TSLA](https://x.com/search?q=%24TSLA)',
  ],
  [
    'Japanese beside an address is none of it',
    'gmb',
    'これはhttps://example.com/a。次',
    'これは[https://example.com/a](https://example.com/a)。次',
  ],
  [
    'Bluesky: a name inside of an address belongs to the address',
    'bluesky',
    'https://example.org/@bob.dev/1 and @bob.dev',
    '[https://example.org/@bob.dev/1](https://example.org/@bob.dev/1) and [@bob.dev](https://bsky.app/profile/bob.dev)',
  ],
  [
    'Instagram: a name and a longer one that begins with it',
    'instagram',
    '@jane @jane_doe @jane',
    '[@jane](https://www.instagram.com/jane) [@jane_doe](https://www.instagram.com/jane_doe) [@jane](https://www.instagram.com/jane)',
  ],
  [
    'Facebook: the very page that is meant, not one whose id is part of it',
    'facebook',
    '@[123] @[12] @[9] @[5]',
    '[Right &lt;3](https://www.facebook.com/123) [Short](https://www.facebook.com/12) @[9] @[5]',
  ],
  [
    'LinkedIn: an own address of another scheme counts as missing',
    'linkedin',
    '@[urn:li:organization:7] @[urn:li:person:8]',
    '[Org](https://example.com/org) [Evil](https://www.linkedin.com/)',
  ],
])('%s', (_why, socialNetwork, text, expected) => {
  const textEntities = [
    entity('facebook', '12', 'Short'),
    entity('facebook', '123', 'Right <3'),
    entity('facebook', '5', null as never),
    entity('linkedin', '7', 'Org', 'https://example.com/org'),
    entity('linkedin', '8', 'Evil', 'javascript:alert(1)'),
  ];
  expect(show(getPostTextHtml({ socialNetwork, text, textEntities }))).toBe(expected);
});

it('finds the addresses of a long text without blanks, and soon', () => {
  const address = 'https://日本語.jp/a?b=c';
  for (const length of [10, 307, 987, 995]) {
    const text = `${'夏'.repeat(length)}${address}、`.repeat(9);
    const found = getPostTextHtml({ socialNetwork: 'threads', text }).split(`>${address}</a>`).length - 1;
    expect(found).toBe(9);
  }
  const start = performance.now();
  for (const letter of 'Ａű') {
    getPostTextHtml({ socialNetwork: 'threads', text: `${letter.repeat(40_000)}..` });
  }
  // It took ten seconds when every sign was tried as the beginning of an address, up to the last one.
  expect(performance.now() - start).toBeLessThan(3_000);
});

it('writes anchors in the one form that is known', () => {
  const textEntities = [
    entity('facebook', '1', 'Own', 'https://example.com/?a&b'),
    entity('facebook', '2', 'B'),
  ];
  expect(getPostTextHtml({ socialNetwork: 'facebook', text: '@[1]@[2]', textEntities })).toBe(
    '<a href="https://example.com/?a&amp;b" target="_blank" rel="nofollow" rel="noopener noreferrer">Own</a>' +
      '<a target="_blank" rel="nofollow" rel="noopener noreferrer" href="https://www.facebook.com/2">B</a>',
  );
});

it.each([
  ['a shorter text', 'Hello', 10, 'Hello...'],
  ['no escape is cut in half', 'a & b', 3, 'a &amp;...'],
  ['nor an emoji', 'ab🌻', 3, 'ab...'],
  ['names stand for their marks', '@[12] rocks', 7, 'Short r...'],
])('the beginning of a text: %s', (_why, text, textLength, expected) => {
  const textEntities = [entity('facebook', '12', 'Short')];
  expect(getPostTextHtml({ socialNetwork: 'facebook', text, textEntities, textLength })).toBe(expected);
});
