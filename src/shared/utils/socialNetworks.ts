import { serviceSettings } from '@/platform/settings/serviceSettings';
import { type Channel, EntityConstants, type SocialNetwork } from '@/shared/constants/EntityConstants';

const isOneOf = <T extends string>(list: readonly T[], value: unknown): value is T =>
  (list as readonly unknown[]).includes(value);

export const isSocialChannel = (key: string | null | undefined): key is Channel =>
  isOneOf(EntityConstants.CHANNELS, key);

export const getSocialNetworkFlags = (network: string | null | undefined) => ({
  isFacebook: network === 'facebook',
  isInstagram: network === 'instagram',
  isTwitter: network === 'twitter',
  isLinkedin: network === 'linkedin',
  isYoutube: network === 'youtube',
  isGmb: network === 'gmb',
  isPinterest: network === 'pinterest',
  isPlaystore: network === 'playstore',
  isAppleBusiness: network === 'apple_business',
  isWechat: network === 'wechat',
  isTikTok: network === 'tiktok',
  isWhatsapp: network === 'whatsapp',
  isLine: network === 'line',
  isAppstore: network === 'appstore',
  isThreads: network === 'threads',
  isBluesky: network === 'bluesky',
});

/** Glyphs of the icon font that are not named after their channel. */
export const TL_WEB_ICON_CHANNEL_MAP = {
  'apple-business-message': 'apple_business',
  'line-app': 'line',
  'app-store': 'appstore',
  globe: 'web',
} as const satisfies Record<string, Channel>;

export const SOCIAL_NETWORK_ICONS = [
  ...EntityConstants.SOCIAL_NETWORKS,
  'playstore',
  'apple-business-message',
  'wechat',
  'whatsapp',
  'line-app',
  'app-store',
  'reddit',
] as const;

type SocialNetworkIcon = (typeof SOCIAL_NETWORK_ICONS)[number];

const channelsByIcon = new Map<string, Channel>(Object.entries(TL_WEB_ICON_CHANNEL_MAP));
const iconsByChannel = new Map<string, string>([...channelsByIcon].map(([icon, channel]) => [channel, icon]));

export const isSocialNetworkIcon = (icon: string): icon is SocialNetworkIcon =>
  isOneOf(SOCIAL_NETWORK_ICONS, icon);

/** The glyph that stands for a channel. */
export const getNetworkIcon = (channel: string): string => iconsByChannel.get(channel) ?? channel;

export const getChannelFromIcon = (icon: string): Channel | null => {
  if (isSocialChannel(icon)) return icon;
  return isSocialNetworkIcon(icon) ? (channelsByIcon.get(icon) ?? null) : null;
};

const UNCLEARED_ICONS: readonly Channel[] = [
  'gmb',
  'line',
  'appstore',
  'playstore',
  'apple_business',
  'wechat',
  'tiktok',
  'threads',
  'twitter',
  'web',
];

export const clearNetworkIcon = (channel: string) => !isOneOf(UNCLEARED_ICONS, channel);

const BLACK_NETWORKS: readonly Channel[] = ['playstore', 'tiktok', 'twitter', 'threads', 'web'];

/** Whether the brand colour vanishes on a dark background, so that the glyph is drawn white there. */
export const invertNetworkColor = (channel: string) => isOneOf(BLACK_NETWORKS, channel);

export const getAdAccountNetworkIcon = (network: string) =>
  network === 'facebook' ? 'meta' : getNetworkIcon(network);

/** Where the mentions and hashtags of a network lead: the base, followed by the name without "@" or "#". */
export type SnAutoLinkOptions = {
  usernameUrlBase?: string;
  hashtagUrlBase?: string;
  /** Whether the "@" is part of the link's text. */
  usernameIncludeSymbol: boolean;
};

const origins = serviceSettings.NETWORK_WEB_ORIGINS;

export const SN_AUTO_LINK_OPTIONS: Readonly<Record<SocialNetwork, SnAutoLinkOptions>> = {
  twitter: {
    usernameUrlBase: `${origins.twitter}/`,
    hashtagUrlBase: `${origins.twitter}/hashtag/`,
    usernameIncludeSymbol: true,
  },
  facebook: {
    usernameUrlBase: `${origins.facebook}/`,
    hashtagUrlBase: `${origins.facebook}/hashtag/`,
    usernameIncludeSymbol: false,
  },
  instagram: {
    usernameUrlBase: `${origins.instagram}/`,
    hashtagUrlBase: `${origins.instagram}/explore/tags/`,
    usernameIncludeSymbol: false,
  },
  linkedin: {
    usernameUrlBase: `${origins.linkedin}/`,
    hashtagUrlBase: `${origins.linkedin}/search/results/content/?keywords=%23`,
    usernameIncludeSymbol: false,
  },
  gmb: { usernameIncludeSymbol: false },
  pinterest: { usernameUrlBase: `${origins.pinterest}/`, usernameIncludeSymbol: false },
  youtube: {
    usernameUrlBase: `${origins.youtube}/@`,
    hashtagUrlBase: `${origins.youtube}/hashtag/`,
    usernameIncludeSymbol: true,
  },
  tiktok: { usernameUrlBase: `${origins.tiktok}/@`, usernameIncludeSymbol: false },
  threads: { usernameIncludeSymbol: false },
  bluesky: { usernameUrlBase: `${origins.bluesky}/profile/`, usernameIncludeSymbol: false },
};

export const socialNetworkUsernameUrl = (username: string, network: string): string | undefined => {
  const base = isOneOf(EntityConstants.SOCIAL_NETWORKS, network)
    ? SN_AUTO_LINK_OPTIONS[network].usernameUrlBase
    : undefined;
  return base && base + username;
};
