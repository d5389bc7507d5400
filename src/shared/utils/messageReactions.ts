import type { UserActivityMap } from '@/shared/records/message';

const REACTION_ICONS: Readonly<Record<string, string | undefined>> = {
  PRAISE: 'reaction-li-celebrate',
  EMPATHY: 'reaction-li-love',
  INTEREST: 'reaction-li-insightful',
  APPRECIATION: 'reaction-li-support',
  ENTERTAINMENT: 'reaction-fb-haha',
  LOVE: 'reaction-fb-love',
  WOW: 'reaction-fb-wow',
  HAHA: 'reaction-fb-haha',
  SORRY: 'reaction-fb-sad',
  ANGRY: 'reaction-fb-angry',
};

/** On these networks a like is a heart. */
export const showHeartIcon = (network?: string) => network === 'twitter' || network === 'instagram';

const likeIcon = (network: string | undefined, isActive: boolean) => {
  if (showHeartIcon(network)) return isActive ? 'ig-like-filled' : 'tw-like';
  return isActive ? 'fb-like-filled' : 'fb-like-new';
};

export const messageReactionIcon = (reactionType: string, network?: string, isActive = false) =>
  REACTION_ICONS[reactionType] ?? likeIcon(network, isActive);

/** The theme's colour for a reaction that the member has given. */
export const messageReactionIconColor = (reactionType: string, network?: string, isActive = false) => {
  if (!isActive) return undefined;
  return reactionType === 'LIKE' && showHeartIcon(network) ? 'error' : 'accent';
};

export const reactionForProfile = (channelId: string, reactions: UserActivityMap['reactions']) =>
  reactions?.find((reaction) => reaction.channelId === channelId)?.reactionType;
