import { resizeImage } from './resizeImage';

const box = { width: 100, height: 100 };

it.each([
  ['a wide picture fills the width', { width: 200, height: 100 }, { width: 100, height: 50 }],
  ['a tall picture fills the height', { width: 100, height: 200 }, { width: 50, height: 100 }],
  ['a small square grows to the box', { width: 10, height: 10 }, box],
])('%s', (_why, content, size) => expect(resizeImage(content, box)).toEqual(size));
