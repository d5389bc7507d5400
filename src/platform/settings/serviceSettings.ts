import { buildSettings } from './index';

/**
 * Addresses of the service and of those around it, which each deployment sets. The defaults end in a
 * reserved domain, so that a build without settings sends nobody's password to a stranger.
 */
export const serviceSettings = {
  BASE_DOMAIN: buildSettings.BASE_DOMAIN ?? 'tallowmere.example',
  /** Where crash reports go; empty turns them off. */
  DSN: buildSettings.DSN ?? '',
  /** Origin of the public web site. */
  BASE_URL_DOMAIN: buildSettings.BASE_URL_DOMAIN ?? 'https://www.tallowmere.example',
  HELP_HOST: buildSettings.HELP_HOST ?? 'support.tallowmere.example',
  /** First label of the host that serves icon pictures, under the base domain. */
  ICON_HOST: buildSettings.ICON_HOST ?? 'static',
  /** Host of the network that suggests hashtags. */
  TYPEAHEAD_HOST: buildSettings.TYPEAHEAD_HOST ?? 'twitter.com',
  /** Where mentions and hashtags in posts lead. */
  NETWORK_WEB_ORIGINS: {
    twitter: 'https://x.com',
    facebook: 'https://www.facebook.com',
    instagram: 'https://www.instagram.com',
    linkedin: 'https://www.linkedin.com',
    pinterest: 'https://www.pinterest.com',
    youtube: 'https://www.youtube.com',
    tiktok: 'https://www.tiktok.com',
    bluesky: 'https://bsky.app',
  },
  /** Hosts whose links name a single X post: today's and the former one. */
  STATUS_LINK_HOSTS: ['x.com', 'twitter.com'],
  /** What the video network says about videos that are embedded elsewhere. */
  VIDEO_EMBEDDING_HELP_URL: 'https://support.google.com/youtube/answer/171780',
} as const;
