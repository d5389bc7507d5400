import { getPostTextHtml } from '@/shared/utils/posts/postTextHtml';
import { toLinkedText } from './toLinkedText';

it('reads back what the text of a post became', () => {
  const text = `1 < 2 & "3" <b>it's</b>\n\n#新茶 https://example.com/?a=1&b=2 &amp;`;
  const pieces = toLinkedText(getPostTextHtml({ text, socialNetwork: 'facebook' }));
  expect(pieces?.map((piece) => piece.text).join('')).toBe(text);
  expect(pieces?.flatMap(({ href }) => href ?? [])).toEqual([
    'https://www.facebook.com/hashtag/%E6%96%B0%E8%8C%B6',
    'https://example.com/?a=1&b=2',
  ]);
});

it.each([
  ['other elements', 'a <b>b</b>'],
  ['an element inside of a link', '<a href="x">a<b>b</b></a>'],
  ['what a class may hide', '<a class="invisible" href="x">a</a>'],
  ['characters that only a browser knows', 'a&nbsp;b'],
  ['an open element', 'a <a href="x"'],
])('leaves %s to the renderer', (_why, html) => {
  expect(toLinkedText(html)).toBeUndefined();
});
