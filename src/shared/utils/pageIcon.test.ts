import { coercePageIcon, createPageIconIcon, isPageIconPickerSupported, pageIconUrl } from './pageIcon';

it('keeps names from records inside the path of the picture', () => {
  expect(pageIconUrl('tallowmere.example', 'tag', 'gray', 'dark')).toBe(
    'https://static.tallowmere.example/icons/tag_gray.svg?mode=dark',
  );
  expect(pageIconUrl('tallowmere.example', '../a?b', '#fff', 'light')).toBe(
    'https://static.tallowmere.example/icons/..%2Fa%3Fb_%23fff.svg?mode=light',
  );
});

it('makes an icon of a glyph name and leaves icons as they are', () => {
  const emoji = { type: 'emoji', emoji: '🎉' } as const;
  expect(coercePageIcon(emoji)).toBe(emoji);
  expect(coercePageIcon('sentiment-positive')).toEqual({
    type: 'webIcon',
    webIcon: { webIcon: 'sentiment-positive' },
  });
});

it('shares one icon for each name, which nobody can change', () => {
  const icon = createPageIconIcon('tag');
  expect(createPageIconIcon('tag')).toBe(icon);
  expect(() => Object.assign(icon.icon, { color: 'red' })).toThrow();
});

it('offers only what can be picked', () => {
  expect(
    ['emoji', 'icon', 'external', 'color', 'avatar', 'webIcon'].filter(isPageIconPickerSupported),
  ).toEqual(['emoji', 'icon', 'external', 'color']);
});
