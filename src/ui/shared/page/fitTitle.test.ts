import { fitTitle } from './fitTitle';

it.each([
  ['fits', 'オプション', 120, 1],
  ['shrinks before a word breaks', 'オプション', 88, 0.8],
  ['breaks between English words at its full size', 'Needs approval', 110, 1],
  ['shrinks no further than can be read', '新しい店舗の開店準備プロジェクト', 100, 14 / 22],
  ['of no letters', ' ', 100, 1],
])('a title %s', (_why, title, room, scale) => {
  expect(fitTitle(title, room, 22)).toBeCloseTo(scale);
});
