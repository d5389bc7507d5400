import { fitTitle } from './fitTitle';

it.each([
  ['fits', 'オプション', 120, 1],
  ['shrinks before a word breaks', 'オプション', 88, 0.77],
  ['breaks between English words at its full size', 'Needs approval', 110, 1],
  ['keeps its size where it breaks anyway', '新しい店舗の開店準備プロジェクト', 200, 1],
  ['shrinks until two lines hold it', 'The opening of our second shop in spring', 200, 0.71],
  ['shrinks no further than can be read', '新しい店舗の開店準備プロジェクト', 100, 14 / 22],
  ['of no letters', ' ', 100, 1],
])('a title %s', (_why, title, room, scale) => {
  expect(fitTitle(title, room, 22)).toBeCloseTo(scale);
});
