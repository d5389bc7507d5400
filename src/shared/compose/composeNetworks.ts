import type { SocialNetwork } from '@/shared/constants/EntityConstants';
import type { ComposePageValueV1 } from '@/shared/records/composeValue';

type Networks = readonly SocialNetwork[];

/** Of these only one channel can be chosen at a time. */
export const COMPOSE_MULTIPLE_PROFILES_DISABLED_SOCIAL_NETWORKS: Networks = ['twitter', 'youtube', 'tiktok'];

/** The form of these shows no link. */
export const SOCIAL_NETWORKS_WITHOUT_LINK: Networks = ['instagram', 'youtube', 'tiktok'];

/** These take no post without media, also when it has a link. */
export const NETWORKS_THAT_NEED_MEDIA: Networks = [...SOCIAL_NETWORKS_WITHOUT_LINK, 'pinterest'];

export const SOCIAL_NETWORKS_SUPPORT_FIRST_COMMENT: Networks = [
  'facebook',
  'instagram',
  'linkedin',
  'youtube',
  'tiktok',
  'threads',
];

export const LOCATION_EXTRAS_NETWORKS: Networks = ['facebook', 'instagram', 'threads', 'tiktok'];
export const SPONSOR_EXTRAS_NETWORKS: Networks = ['facebook'];
export const BOOSTING_EXTRAS_NETWORKS: Networks = ['facebook'];
export const TARGETING_EXTRAS_NETWORKS: Networks = ['facebook', 'linkedin'];

/** Whether a post may bring its first comment along. Without a network: whether it can be written for all. */
export const showFirstComment = (network?: string | null, areCommentsDisabled = false): boolean => {
  if (!network) return true;
  if (network === 'instagram' || network === 'linkedin') return !areCommentsDisabled;
  return (SOCIAL_NETWORKS_SUPPORT_FIRST_COMMENT as readonly string[]).includes(network);
};

/** Whether what the post carries there leaves no room for a link. Taken from the text, it would end a poll. */
export const hasNoRoomForLink = (
  network: SocialNetwork | undefined,
  { twitterExtras, linkedInExtras }: Partial<Pick<ComposePageValueV1, 'twitterExtras' | 'linkedInExtras'>>,
): boolean => {
  if (network === 'linkedin') return Boolean(linkedInExtras?.poll);
  const { poll, quotedTweet, retweetTweet } = twitterExtras ?? {};
  return network === 'twitter' && Boolean(poll || (quotedTweet && retweetTweet));
};
