import type { LinkInBioPage } from '@/shared/records/linkInBioPage';
import type { SocialProfile } from '@/shared/records/profile';
import type { PublishPostOf } from '@/shared/records/publishPost';
import { getSocialProfileUsername } from '@/unmounted/shared/utils/channelLists';

export const MAX_PINNED_POSTS = 3;

/** What the public sees of a channel's page. */
export const toDezovuziExternal = (channel: SocialProfile, page: LinkInBioPage | null | undefined) => ({
  profileName: getSocialProfileUsername(channel),
  profileImageUrl: channel.icon?.type === 'avatar' ? (channel.icon.avatar.url ?? '') : '',
  heroText: page?.heroText,
  heroImageUrl: page?.heroImage?.url,
  hideBranding: page?.hideBranding ?? false,
  networkLinks: page?.networkLinks,
  headerCtaText: page?.headerCtaText ?? null,
  headerCtaUrl: page?.headerCtaUrl ?? null,
  ctas: page?.ctas,
});

/** A counted link to a host and path without a scheme. */
export const dezovuziRedirectUrl = (target: string, medium: string): string =>
  `//${target}?utm_source=wicklink&utm_medium=${encodeURIComponent(medium)}&utm_campaign=wicklink`;

export const ensureHttpPrefix = (link: string, prefix = 'http://'): string =>
  link.startsWith('http://') || link.startsWith('https://') ? link : prefix + link;

/** Whether a post stands at the top of its channel's page. */
export const isPinnedPost = ({ content }: Pick<PublishPostOf<unknown>, 'content'>): boolean =>
  content?.instagramOptions?.linkInBio?.isPinned ?? false;
