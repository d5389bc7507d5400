import { splitTaggedText } from './textRanges';

it.each([
  ['no tags', 'Hello Ann', undefined, 'Hello Ann'],
  [
    'an emoji before a tag is one point',
    '😀 {u1}!',
    [{ offset: 2, length: 4, displayText: 'Ann' }],
    '😀 |Ann|!',
  ],
  ['the covered text without a name', 'Hi Ann', [{ offset: 3, length: 3 }], 'Hi |Ann'],
  [
    'tags side by side',
    'ab',
    [
      { offset: 0, length: 1, text: 'A' },
      { offset: 1, length: 1, text: 'B' },
    ],
    'A|B',
  ],
  ['a tag without a length is dropped', 'Hello Ann', [{ offset: 6, length: 0 }], 'Hello Ann'],
  ['also beside a good one', 'Hello Ann', [{ length: 2 }, { offset: 6, length: 3, text: 'Bo' }], 'Hello |Bo'],
])('%s', (_why, text, tags, shown) => {
  expect(
    splitTaggedText(text, tags)
      .map((piece) => piece.text)
      .join('|'),
  ).toBe(shown);
});
