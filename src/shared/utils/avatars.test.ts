import { avatarColorize, avatarLabel } from './avatars';

it.each([
  [undefined, '?'],
  ['', '?'],
  ['john', 'JO'],
  ['john smith', 'JS'],
  ['Mary Ann Lee', 'ML'],
  [' john', 'J'],
  ['john ', 'J'],
  ['🌸 さくら', '🌸さ'],
])('labels %j with %s', (name, label) => expect(avatarLabel(name)).toBe(label));

it.each([
  ['', '#000000'],
  ['J', '#766d42'],
  ['abc', '#7050bf'],
  ['a'.repeat(20), '#5274c1'],
])('colours %j as every other client does', (text, color) => expect(avatarColorize(text)).toBe(color));
