import type { TweetType } from '../constants/TwitterConstants';
import type { AttachedPost } from './attachedPost';

/** A record that travels between the service and its editing block, and that nothing in between looks into. */
type Opaque = Record<string, unknown>;

/** How the links of a post are tracked. */
export type LinkTrackingContextValue = {
  urlParams?: Opaque[] | null;
  /** The id of a `UrlShortnerDomain`. */
  shortenDomain?: string | null;
};

/** An advertisement that a post becomes. */
export type PostBoost = Opaque & {
  days?: number;
  /** ISO 4217. */
  currency?: string | null;
  /** In the currency's minor units. */
  lifetimeBudget?: number;
};

type Named = { name?: string };

/** Who is shown a post. */
export type FacebookTargeting = Opaque & { ageMin?: number } & {
  [List in 'interests' | 'countries' | 'regions' | 'cities' | 'zips']?: Named[] | null;
};
export type LinkedInTargeting = Opaque & { staffCountRanges?: string[] | null } & {
  [List in 'industries' | 'seniorities' | 'jobFunctions' | 'interfaceLocales' | 'geoLocations']?:
    | Named[]
    | null;
};

/** The duration is in minutes on X, in days on LinkedIn, which alone asks a question. */
export type PostPoll = Opaque & { question?: string; options?: string[]; duration?: number };

/** Who or what is tagged in one medium. */
export type InstagramMediaTag = {
  mediaId?: string;
  userTags?: { username?: string }[] | null;
  productTags?: { product?: { productName?: string } | null }[] | null;
};

/** Options that are kept apart from the rest while a post is composed. */
type Boosted = { boosting?: PostBoost | null };
type Located = { location?: Opaque | null };

/** Instead of publishing by itself, the service reminds these members' phones to do it. */
type MobileReminder = { isDeliveryTypeNotification?: boolean; mobileNotifyUsers?: string[] };

export type FacebookExtras = Boosted &
  Located & {
    targeting?: FacebookTargeting | null;
    isReel?: boolean;
    isDarkPost?: boolean;
    contentCategory?: string | null;
    repost?: AttachedPost | null;
    collaborators?: (Opaque & Named)[];
    sponsor?: (Opaque & { id?: string }) | null;
  };

export type LinkInBio = {
  link?: string | null;
  linkTrackingContext?: LinkTrackingContextValue;
  isPinned?: boolean;
};

export type InstagramExtras = Boosted &
  Located &
  MobileReminder & {
    disableComments?: boolean;
    /** Usernames. */
    collaborators?: string[];
    mediaTags?: InstagramMediaTag[];
    productTags?: InstagramMediaTag[];
    linkInBio?: LinkInBio | null;
    mediaType?: string;
    shareToFeed?: boolean;
    audioName?: string | null;
    audio?: Opaque | null;
    /** Null unless the reel is tried on strangers first. */
    trialParams?: { graduationStrategy: string } | null;
    brandedContentSponsors?: { id?: string; username?: string }[];
    isPaidPartnership?: boolean;
    isAiGenerated?: boolean;
  };

export type LinkedInExtras = {
  targeting?: LinkedInTargeting | null;
  repost?: AttachedPost | null;
  disableComments?: boolean | null;
  poll?: PostPoll | null;
};

export type TwitterExtras = Located & { [Type in TweetType]?: AttachedPost | null } & {
  poll?: PostPoll | null;
  replySettings?: string;
  mediaTaggedUsers?: unknown[] | null;
};

export type PinterestOptions = {
  pinTitle?: string | null;
  pinLink?: string | null;
  board?: Opaque | null;
};

export type GmbEvent = { title?: string; startDate?: string; endDate?: string };
export type GmbOffer = {
  couponCode?: string | null;
  redeemOnlineUrl?: string | null;
  termsConditions?: string | null;
};
export type GmbExtras = {
  topicType?: string;
  cta?: string | null;
  event?: GmbEvent | null;
  offer?: GmbOffer | null;
};

export type YouTubeExtras = {
  youTubeTags?: string[];
  privacyStatus?: string;
  license?: string;
  madeForKids?: boolean;
  ageRestricted?: boolean;
  embeddable?: boolean;
  notifySubscribers?: boolean;
  playlist?: unknown[];
  category?: { id: string; name: string } | null;
};

export type TikTokExtras = Located &
  MobileReminder & {
    disableComment?: boolean;
    disableDuet?: boolean | null;
    disableStitch?: boolean | null;
    autoAddMusic?: boolean | null;
    title?: string | null;
    isAiGenerated?: boolean;
    isBrandOrganic?: boolean;
    isBrandedContent?: boolean;
    ttoInviteLink?: string | null;
    uploadToDraft?: boolean | null;
    audio?: Opaque | null;
  };

export type ThreadsExtras = Located;

/** The options of a post's network, under that network's key. Further fields are kept as the server sends them. */
export type PostNetworkOptions = {
  facebookOptions?: FacebookExtras;
  instagramOptions?: InstagramExtras;
  linkedInOptions?: LinkedInExtras;
  twitterOptions?: TwitterExtras;
  pinterestOptions?: PinterestOptions;
  gmbOptions?: GmbExtras;
  youTubeOptions?: YouTubeExtras;
  tikTokOptions?: TikTokExtras;
  threadsOptions?: ThreadsExtras;
};
