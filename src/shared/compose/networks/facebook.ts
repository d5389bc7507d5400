import { FacebookConstants } from '@/shared/constants/FacebookConstants';
import type { ComposePageValueV1, ComposePreferences } from '@/shared/records/composeValue';
import type { FacebookExtras } from '@/shared/records/networkOptions';
import type { PostContentOf } from '@/shared/records/publishPost';
import { presentFields } from '@/shared/utils/presentFields';

const CONTENT_CATEGORY_DEFAULT = FacebookConstants.VIDEO_CATEGORIES.at(-1);

/** Fields that the editing block groups under `adTypes`. */
export const FACEBOOK_AD_TYPES_FIELDS = ['isDarkPost'] as const;
export const FACEBOOK_AD_TYPES_INITIAL_VALUE = { isDarkPost: false };

export const FACEBOOK_EXTRAS_V1_INITIAL_VALUE: FacebookExtras = {
  isReel: false,
  isDarkPost: false,
  contentCategory: CONTENT_CATEGORY_DEFAULT,
};

/** The oldest drafts also keep boosting, sponsor, audience and location here. */
export const FACEBOOK_EXTRAS_INITIAL_VALUE: FacebookExtras = { ...FACEBOOK_EXTRAS_V1_INITIAL_VALUE };

export const getFacebookAdTypesInitialValue = ({ facebookDarkPost }: ComposePreferences) => ({
  isDarkPost: facebookDarkPost ?? false,
});

export const getFacebookContentCategoryInitialValue = ({ facebookContentCategory }: ComposePreferences) =>
  facebookContentCategory ?? CONTENT_CATEGORY_DEFAULT;

export const getFacebookisReelInitialValue = () => false;

export const getFacebookExtrasInitialValue = (preferences: ComposePreferences): FacebookExtras => ({
  isReel: getFacebookisReelInitialValue(),
  ...getFacebookAdTypesInitialValue(preferences),
  contentCategory: getFacebookContentCategoryInitialValue(preferences),
});

export const getFacebookExtrasV1OuterToInner = (
  extras: FacebookExtras | null | undefined,
  preferences: ComposePreferences,
) => {
  const { isDarkPost, repost, contentCategory, isReel, collaborators } = {
    ...getFacebookExtrasInitialValue(preferences),
    ...extras,
  };
  return {
    adTypes: { isDarkPost: isDarkPost ?? false },
    repost: repost ?? null,
    contentCategory: contentCategory ?? null,
    isReel: isReel ?? false,
    collaborators: collaborators ?? [],
  };
};

type FacebookExtrasInner = ReturnType<typeof getFacebookExtrasV1OuterToInner>;

/** A reel has no category and is never a dark post; only a reel has collaborators. */
export const getFacebookExtrasV1InnerToOuter = ({
  isReel,
  repost,
  contentCategory,
  adTypes,
  collaborators,
}: Partial<FacebookExtrasInner>): FacebookExtras =>
  presentFields({
    isReel: isReel ?? false,
    repost,
    contentCategory: (!isReel && contentCategory) || null,
    isDarkPost: (!isReel && adTypes?.isDarkPost) || null,
    collaborators: isReel ? (collaborators ?? []) : null,
  });

const withId = (sponsor: FacebookExtras['sponsor']) => (sponsor?.id ? sponsor : null);

export const getFacebookExtrasOuterToInner = (extras: FacebookExtras | null | undefined) => {
  const stored = { ...FACEBOOK_EXTRAS_INITIAL_VALUE, ...extras };
  return {
    adTypes: { isDarkPost: stored.isDarkPost ?? false },
    repost: stored.repost || null,
    boosting: stored.boosting || null,
    contentCategory: stored.contentCategory || null,
    sponsor: withId(stored.sponsor),
    targeting: stored.targeting || null,
    location: stored.location || null,
    isReel: stored.isReel || false,
    collaborators: stored.collaborators ?? [],
  };
};

export const getFacebookExtrasInnerToOuter = (
  {
    isReel,
    targeting,
    repost,
    boosting,
    location,
    contentCategory,
    adTypes,
    sponsor,
    collaborators,
  }: Partial<ReturnType<typeof getFacebookExtrasOuterToInner>>,
  { medias }: { medias?: readonly { isVideo?: boolean }[] },
): FacebookExtras =>
  presentFields({
    isReel: isReel || false,
    targeting,
    repost,
    boosting: (!isReel && boosting) || null,
    location: (!isReel && !medias?.[0]?.isVideo && location) || null,
    contentCategory: (!isReel && contentCategory) || null,
    isDarkPost: (!isReel && adTypes?.isDarkPost) || null,
    sponsor: isReel ? null : withId(sponsor),
    collaborators: isReel ? (collaborators ?? []) : [],
  });

/** A stored post's options, as the composer keeps them. */
export const extractFacebookExtras = ({ facebookOptions }: PostContentOf<unknown>) => ({
  facebookExtras: facebookOptions ?? {},
  boostingExtras: { facebook: facebookOptions?.boosting ?? null },
  locationExtras: { facebook: facebookOptions?.location ?? null },
  sponsorExtras: { facebook: withId(facebookOptions?.sponsor) },
  targetingExtras: { facebook: facebookOptions?.targeting ?? null },
});

/** What the four maps hold counts: a stored post's extras still have what a member may have taken out since. */
export const toFacebookOptions = ({
  facebookExtras,
  boostingExtras,
  locationExtras,
  sponsorExtras,
  targetingExtras,
}: Partial<ComposePageValueV1>): FacebookExtras => {
  const { boosting, location, sponsor, targeting, ...extras } = facebookExtras ?? {};
  return {
    ...extras,
    ...presentFields({
      boosting: boostingExtras?.facebook,
      location: locationExtras?.facebook,
      sponsor: withId(sponsorExtras?.facebook),
      targeting: targetingExtras?.facebook,
    }),
  };
};
