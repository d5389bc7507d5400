import { calcRemainingCharacters, getTwitterFoldedText, pendingTextCount, textCount } from './textLimits';

const link = 'https://example.com/a/long/path/that/the/network/shortens';

it.each([
  ['plain text', 'hello', undefined, 5],
  ['Japanese counts double', 'こんにちは', undefined, 10],
  ['an emoji counts double however it is built', '👨‍👩‍👧😀', undefined, 4],
  ['a link has one fixed weight', `see ${link}`, undefined, 27],
  ['mixed', `見て 😀 ${link}`, undefined, 4 + 1 + 2 + 1 + 23],
  ['an attached link comes after a space', 'hello', link, 5 + 1 + 23],
  ['a link that the text has adds nothing', `see ${link}`, link, 27],
  ['what is no link adds nothing', 'hello', 'not a link', 5],
])('measures X text: %s', (_why, text, attached, length) => {
  expect(textCount(text, 'twitter', attached)).toBe(length);
});

it('measures a long text as if it were short, and does so and folds it in no time', () => {
  const path = 'a'.repeat(1_200);
  const texts = [
    `新茶です。見て https://example.com/${path} 😀 `,
    `いらっしゃいませ${link}、`,
    '新茶😀'.repeat(500),
  ];
  const whole = texts.map((text) => textCount(text, 'twitter'));
  expect(textCount(texts.join('').repeat(5), 'twitter')).toBe(5 * (whole[0]! + whole[1]! + whole[2]!));
  expect(whole).toEqual([10 + 4 + 1 + 23 + 1 + 2 + 1, 16 + 23 + 2, 3_000]);
  // The processor's time: other tests may run beside this one.
  const start = process.cpuUsage();
  textCount('あ.'.repeat(20_000), 'twitter');
  getTwitterFoldedText('あ.'.repeat(20_000));
  expect(process.cpuUsage(start).user / 1000).toBeLessThan(3_000);
});

it('measures other networks in UTF-16 units, without the link', () => {
  expect(textCount('😀a', 'facebook', link)).toBe(3);
});

it('reads a maximum of 0 in two ways', () => {
  expect(pendingTextCount('hello', 'facebook', null, 0)).toBe(15995);
  expect(pendingTextCount('hello', 'facebook', null, 3)).toBe(-2);
  expect(calcRemainingCharacters(5, 'facebook', { maxLength: 0 })).toEqual({ maxLength: 0, remaining: -5 });
  expect(calcRemainingCharacters(5, 'twitter', { isTwitterLongFormEnabled: true }).remaining).toBe(24995);
  expect(calcRemainingCharacters(5, 'facebook', { isTwitterLongFormEnabled: true }).remaining).toBe(15995);
});

const words = 'word '.repeat(54);

it.each([
  ['all that fits', 'a'.repeat(280), null],
  ['a long text', 'a'.repeat(300), 'a'.repeat(280)],
  ['Japanese', 'あ'.repeat(141), 'あ'.repeat(140)],
  ['emojis stay whole', '👨‍👩‍👧'.repeat(141), '👨‍👩‍👧'.repeat(140)],
  ['letters with loose accents', 'e\u0301'.repeat(300), 'é'.repeat(280)],
  ['a link on the edge goes', `${words}${link} more`, words.trimEnd()],
  ['a hashtag on the edge goes', `${words}#photography and more`, words.trimEnd()],
  ['a hashtag that ends at the edge stays', `${words}#holidays more`, `${words}#holidays`],
])('folds a long X post: %s', (_why, text, folded) => {
  expect(getTwitterFoldedText(text)).toBe(folded);
});
