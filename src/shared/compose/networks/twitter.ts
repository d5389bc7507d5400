import { TwitterConstants } from '@/shared/constants/TwitterConstants';
import type { MediaEntity } from '@/shared/records/media';
import type { TwitterExtras } from '@/shared/records/networkOptions';
import type { PostContentOf } from '@/shared/records/publishPost';
import { getMediasConditionals } from '@/shared/utils/media/mediaDisplay';

const [EVERYONE] = TwitterConstants.REPLY_SETTINGS;

export const TWITTER_EXTRAS_V1_INITIAL_VALUE: TwitterExtras = {
  quotedTweet: null,
  replyTweet: null,
  retweetTweet: null,
  location: null,
  poll: null,
  replySettings: EVERYONE,
  mediaTaggedUsers: null,
};

export const canAddTwitterLocation = false;

/** The id in the address of a single post; null for any other text. */
export const getTweetId = (link: string | null | undefined): string | null =>
  TwitterConstants.LINK_REGEX.exec(link ?? '')?.groups?.tweetId ?? null;

type Surroundings = {
  link?: string | null;
  medias?: readonly Pick<MediaEntity, 'isVideo' | 'isGif'>[] | null;
  /** Whether this is one part of a thread. */
  isThreadedTweet?: boolean;
};

export const getTwitterExtrasFlags = ({
  link,
  medias,
  isThreadedTweet,
  quotedTweet,
  retweetTweet,
}: Surroundings & Pick<TwitterExtras, 'quotedTweet' | 'retweetTweet'>) => {
  const { hasMedia, hasMediaVideo, hasMediaGIF } = getMediasConditionals(medias);
  const tweetId = getTweetId(link);
  return {
    canAddPoll: !quotedTweet && !retweetTweet && !link && !hasMedia,
    canTagUsers: hasMedia && !hasMediaVideo && !hasMediaGIF,
    tweetId,
    canAddLocation: canAddTwitterLocation,
    canAddTweetType: tweetId !== null && !hasMedia && !quotedTweet,
    canChangeReplySettings: !retweetTweet && !isThreadedTweet,
  };
};

/** Keeps what the post can carry beside its media, its link and the post it refers to. */
export const getTwitterExtrasInnerToOuter = (
  inner: TwitterExtras = TWITTER_EXTRAS_V1_INITIAL_VALUE,
  surroundings: Surroundings = {},
): TwitterExtras => {
  const { quotedTweet, replyTweet, retweetTweet } = inner;
  const { canAddPoll, canTagUsers, canChangeReplySettings } = getTwitterExtrasFlags({
    ...surroundings,
    quotedTweet,
    retweetTweet,
  });
  const poll = canAddPoll && inner.poll;
  const extras = {
    quotedTweet,
    replyTweet,
    retweetTweet,
    poll,
    location: canChangeReplySettings && !poll && inner.location,
    replySettings: (canChangeReplySettings && inner.replySettings) || EVERYONE,
    mediaTaggedUsers: canTagUsers && inner.mediaTaggedUsers?.length ? inner.mediaTaggedUsers : null,
  };
  return Object.fromEntries(Object.entries(extras).filter(([, value]) => value));
};

/** A stored post's options, as the composer keeps them. */
export const extractTwitterExtras = ({ twitterOptions }: PostContentOf<unknown>) => ({
  twitterExtras: twitterOptions ?? { ...TWITTER_EXTRAS_V1_INITIAL_VALUE },
});
