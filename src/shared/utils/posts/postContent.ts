import { LINK_IN_BIO_INITIAL_VALUE } from '@/shared/compose/linkExtras';
import type { InstagramExtras } from '@/shared/records/networkOptions';
import type { PostContentOf, PublishPostOf } from '@/shared/records/publishPost';
import { currencyFractionDigits } from '../currencies';
import { isPlainRecord } from '../isPlainRecord';

type Post = PublishPostOf<unknown>;
type Content = PostContentOf<unknown>;
type WithContent = { content?: Content };

export const getInstagramOptions = ({ instagramOptions }: Content): InstagramExtras | undefined =>
  instagramOptions && { ...instagramOptions, linkInBio: instagramOptions.linkInBio };

export const getFacebookOptions = ({ facebookOptions }: Content) => facebookOptions || undefined;
export const getTwitterOptions = ({ twitterOptions }: Content) => twitterOptions || undefined;
export const getLinkedInOptions = ({ linkedInOptions }: Content) => linkedInOptions || undefined;
export const getPinterestOptions = ({ pinterestOptions }: Content) => pinterestOptions || undefined;
export const getGMBOptions = ({ gmbOptions }: Content) => gmbOptions || undefined;
export const getYouTubeOptions = ({ youTubeOptions }: Content) => youTubeOptions || undefined;
export const getTikTokOptions = ({ tikTokOptions }: Content) => tikTokOptions || undefined;
export const getThreadsOptions = ({ threadsOptions }: Content) => threadsOptions || undefined;

const isReel = ({ content }: WithContent) => content?.instagramOptions?.mediaType === 'REELS';

export const getPostType = (post: Pick<Post, 'type' | 'content'>): string | undefined => {
  if (isReel(post)) return 'igReels';
  return post.type === 'twitterThreads' || post.type === 'stories' ? post.type : post.content?.type;
};

const ICONS_BY_CONTENT_TYPE = new Map<string | undefined, string>([
  ['photo', 'image'],
  ['quotedStatus', 'tw-retweet'],
  ['retweetedTweet', 'tw-retweet'],
  ['reels', 'instagram-reels'],
  ['poll', 'twitter-poll'],
  ['event', 'date-range'],
]);

/** The glyph of a content type; most types have one of their own name. */
export const getPostIconFromType = <Type extends string | undefined>(type: Type): string | Type =>
  ICONS_BY_CONTENT_TYPE.get(type) ?? type;

export const getPostTypeIcon = (post: Pick<Post, 'type' | 'content'>): string | undefined => {
  if (isReel(post)) return 'instagram-reels';
  if (post.type === 'twitterThreads') return 'twitter-threads';
  return post.type === 'stories' ? 'story' : getPostIconFromType(post.content?.type);
};

export const isStoryPost = ({ type }: Pick<Post, 'type'>) => type === 'stories';

export const getPostFirstMedia = ({ content }: WithContent) =>
  content?.attachments?.find(({ type }) => type !== 'link');

/** The text of the first comment, as it will be read. An empty one hides what it was made from. */
export const getFirstComment = ({ fComment }: Content): string | undefined =>
  fComment?.previewText ?? fComment?.processedText ?? fComment?.text;

export const getPostHasLink = ({ content }: WithContent) => Boolean(content?.link);

export const isBoostedPost = ({ content }: WithContent) =>
  Object.keys(content?.facebookOptions?.boosting ?? {}).length > 0;

export const isDarkPost = ({ content }: WithContent) => content?.facebookOptions?.isDarkPost ?? false;

/** What a boost may cost in all, in major units (dollars). */
export const getLifetimeBudget = (
  boosting: { currency?: string | null; lifetimeBudget?: number } | null | undefined,
): number => {
  const digits = boosting?.currency ? currencyFractionDigits(boosting.currency) : undefined;
  return digits === undefined ? 0 : (boosting?.lifetimeBudget ?? 0) / 10 ** digits;
};

/** Where the links of a post lead in the end. */
export const getTargetedLinks = ({ content }: WithContent): string[] =>
  (content?.links ?? []).flatMap(({ targetedUrl }) => targetedUrl || []);

export const showLinkTrackingOptions = (post: WithContent): boolean => {
  const tracking = post.content?.linkTrackingContext;
  return getTargetedLinks(post).length > 0 && Boolean(tracking?.shortenDomain || tracking?.urlParams);
};

export const extractLinkInBio = ({ content }: WithContent) => ({
  link: content?.instagramOptions?.linkInBio?.link || '',
  linkTrackingContext: content?.linkTrackingContext ?? { ...LINK_IN_BIO_INITIAL_VALUE.linkTrackingContext },
});

const isFilled = (value: unknown) => {
  if (typeof value === 'string' || Array.isArray(value)) return value.length > 0;
  return value === true || (isPlainRecord(value) && Object.keys(value).length > 0);
};

export const isValuesValid = (record: object): boolean => Object.values(record).every(isFilled);

/** The counts of a post's success, in the order in which they are shown. */
export const getInsightsItems = [
  'likes',
  'shares',
  'comments',
  'saved',
  'clicks',
  'impressions',
  'engagements',
  'reach',
  'videoViews',
] as const;
