import { serviceSettings } from '@/platform/settings/serviceSettings';

const hosts = serviceSettings.STATUS_LINK_HOSTS.map((host) => host.replaceAll('.', '\\.')).join('|');

export const TwitterConstants = {
  /** Who may reply. */
  REPLY_SETTINGS: ['everyone', 'mentionedUsers', 'following'],
  /** How a post refers to another one. */
  TWEET_TYPES: ['quotedTweet', 'replyTweet', 'retweetTweet'],
  /** The address of a single post, whatever follows it. */
  LINK_REGEX: new RegExp(
    `^(?:https?://)?(?:[a-z0-9-]+\\.)?(?:${hosts})/[a-z0-9_]{0,32}/status/(?<tweetId>[0-9]+)`,
    'i',
  ),
} as const;

export type TweetType = (typeof TwitterConstants.TWEET_TYPES)[number];
