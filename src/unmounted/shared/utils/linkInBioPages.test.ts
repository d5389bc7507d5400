import type { SocialProfile } from '@/shared/records/profile';
import { dezovuziRedirectUrl, ensureHttpPrefix, isPinnedPost, toDezovuziExternal } from './linkInBioPages';

it('gives links a scheme, and counts their visitors under one name', () => {
  expect(['https://a.example', 'a.example', 'HTTPS://a'].map((link) => ensureHttpPrefix(link))).toEqual([
    'https://a.example',
    'http://a.example',
    'http://HTTPS://a',
  ]);
  expect(dezovuziRedirectUrl('a.example/b', 'x&utm_source=y')).toBe(
    '//a.example/b?utm_source=wicklink&utm_medium=x%26utm_source%3Dy&utm_campaign=wicklink',
  );
});

it('shows a channel without a page of its own', () => {
  const channel = { name: 'Café', icon: { type: 'avatar', avatar: { url: 'a.png', initials: 'C' } } };
  expect(toDezovuziExternal(channel as SocialProfile, undefined)).toEqual({
    profileName: 'Café',
    profileImageUrl: 'a.png',
    hideBranding: false,
    headerCtaText: null,
    headerCtaUrl: null,
  });
  expect(isPinnedPost({ content: { instagramOptions: { linkInBio: { isPinned: true } } } })).toBe(true);
  expect(isPinnedPost({})).toBe(false);
});
