import { getAssetTitleFromFileName, getAttachmentAssetPayload, retainVisibleAssetSelection } from './assets';

it.each([
  ['short enough', `${'a'.repeat(60)}.png`, `${'a'.repeat(60)}.png`],
  ['keeps its ending', `${'a'.repeat(66)}.png`, `${'a'.repeat(60)}.png`],
  ['has an emoji at the cut', `${'a'.repeat(59)}🍵${'a'.repeat(9)}.png`, `${'a'.repeat(59)}.png`],
  ['has none', `.${'a'.repeat(70)}`, `.${'a'.repeat(63)}`],
  ['has one that is too long', `a.${'b'.repeat(70)}`, `a.${'b'.repeat(62)}`],
])('a title made of a file name that %s', (_why, name, title) =>
  expect(getAssetTitleFromFileName(name)).toBe(title),
);

it('an attachment without a name becomes an asset without a title', () => {
  const media = { id: 'm', mediaType: 'photo' } as const;
  expect(getAttachmentAssetPayload(media, { description: 'text' })).toMatchObject({
    title: '',
    text: 'text',
    media,
  });
});

it('an unchanged selection stays the same set', () => {
  const selected = new Set(['a', 'b']);
  expect(retainVisibleAssetSelection(selected, new Set(['a', 'b', 'c']))).toBe(selected);
  expect(retainVisibleAssetSelection(selected, new Set(['b']))).toEqual(new Set(['b']));
});
