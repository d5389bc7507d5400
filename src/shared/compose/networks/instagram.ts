import { InstagramConstants } from '@/shared/constants/InstagramConstants';
import type { ComposePageValueV1, ComposePreferences } from '@/shared/records/composeValue';
import type { InstagramExtras } from '@/shared/records/networkOptions';
import type { SocialProfile } from '@/shared/records/profile';
import type { PublishPostOf } from '@/shared/records/publishPost';
import { definedFields } from '@/shared/utils/presentFields';
import { createLinkInBio, toLinkTrackingContext } from '../linkExtras';

export const AUDIO_NAME_MAX_LENGTH = 62;

export const TRIAL_REEL_INITIAL_VALUE = {
  isTrialReel: false,
  graduationStrategy: InstagramConstants.DEFAULT_GRADUATION_STRATEGY,
};

const createInstagramExtras = () =>
  ({
    disableComments: false,
    isDeliveryTypeNotification: false,
    mobileNotifyUsers: [],
    collaborators: [],
    mediaTags: [],
    productTags: [],
    linkInBio: createLinkInBio(),
    shareToFeed: true,
    audioName: null,
    audio: null,
    trialParams: null,
    brandedContentSponsors: [],
    isPaidPartnership: false,
    isAiGenerated: false,
  }) satisfies InstagramExtras;

export const INSTAGRAM_EXTRAS_V1_INITIAL_VALUE: InstagramExtras = createInstagramExtras();

/** The oldest drafts also keep boosting here. */
export const INSTAGRAM_EXTRAS_INITIAL_VALUE: InstagramExtras = createInstagramExtras();

export const getInstagramExtrasInitialValue = ({
  instagramDisableComments,
  instagramIsDeliveryTypeNotification,
}: ComposePreferences): InstagramExtras => ({
  ...createInstagramExtras(),
  disableComments: instagramDisableComments ?? false,
  isDeliveryTypeNotification: instagramIsDeliveryTypeNotification ?? false,
});

export const getInstagramExtrasV1OuterToInner = (
  extras: InstagramExtras | null | undefined,
  preferences: ComposePreferences,
) => {
  const initial = createInstagramExtras();
  const stored = { ...getInstagramExtrasInitialValue(preferences), ...extras };
  return {
    disableComments: stored.disableComments ?? initial.disableComments,
    isDeliveryTypeNotification: stored.isDeliveryTypeNotification ?? initial.isDeliveryTypeNotification,
    mobileNotifyUsers: stored.mobileNotifyUsers ?? initial.mobileNotifyUsers,
    collaborators: stored.collaborators ?? initial.collaborators,
    mediaTags: stored.mediaTags ?? initial.mediaTags,
    productTags: stored.productTags ?? initial.productTags,
    linkInBio: {
      link: stored.linkInBio?.link ?? '',
      linkTrackingContext: toLinkTrackingContext(stored.linkInBio?.linkTrackingContext),
    },
    shareToFeed: stored.shareToFeed ?? initial.shareToFeed,
    audioName: stored.audioName ?? initial.audioName,
    audio: stored.audio ?? initial.audio,
    trialParams: stored.trialParams ?? initial.trialParams,
    brandedContentSponsors: stored.brandedContentSponsors ?? initial.brandedContentSponsors,
    isPaidPartnership: stored.isPaidPartnership ?? initial.isPaidPartnership,
    isAiGenerated: stored.isAiGenerated ?? initial.isAiGenerated,
  };
};

/** A reminder cannot carry product tags; sound, trial and feed belong to a single film. */
export const getInstagramExtrasV1InnerToOuter = (
  inner: InstagramExtras,
  isSingleVideo: boolean,
): InstagramExtras => {
  const isDeliveryTypeNotification = inner.isDeliveryTypeNotification ?? false;
  const isPaidPartnership = inner.isPaidPartnership ?? false;
  return definedFields({
    disableComments: inner.disableComments || undefined,
    collaborators: inner.collaborators ?? [],
    isDeliveryTypeNotification,
    mobileNotifyUsers: (isDeliveryTypeNotification && inner.mobileNotifyUsers) || [],
    mediaTags: inner.mediaTags ?? [],
    productTags: (!isDeliveryTypeNotification && inner.productTags) || [],
    linkInBio: inner.linkInBio ?? undefined,
    ...(isSingleVideo && {
      shareToFeed: inner.shareToFeed,
      audioName: inner.audioName,
      audio: inner.audio,
      trialParams: inner.trialParams ?? undefined,
    }),
    brandedContentSponsors: (isPaidPartnership && inner.brandedContentSponsors) || [],
    isPaidPartnership,
    isAiGenerated: inner.isAiGenerated ?? false,
  });
};

/** A stored post's options, as the composer keeps them. */
export const extractInstagramExtras = ({
  content,
  isDeliveryTypeNotification,
  mobileNotifyUsers,
}: PublishPostOf<unknown>) => {
  const stored = content?.instagramOptions;
  const instagramExtras: InstagramExtras = definedFields({
    disableComments: stored?.disableComments,
    collaborators: stored?.collaborators,
    isDeliveryTypeNotification,
    mobileNotifyUsers,
    location: stored?.location,
    mediaType: stored?.mediaType,
    shareToFeed: stored?.shareToFeed,
    linkInBio: {
      ...stored?.linkInBio,
      link: stored?.linkInBio?.link ?? '',
      linkTrackingContext: toLinkTrackingContext(content?.linkTrackingContext),
    },
    mediaTags: stored?.mediaTags ?? [],
    productTags: stored?.productTags ?? [],
    audioName: stored?.audioName ?? null,
    audio: stored?.audio ?? null,
    trialParams: stored?.trialParams ?? null,
    brandedContentSponsors: stored?.brandedContentSponsors ?? [],
    isPaidPartnership: stored?.isPaidPartnership ?? false,
    isAiGenerated: stored?.isAiGenerated ?? false,
  });
  return {
    instagramExtras,
    boostingExtras: { instagram: stored?.boosting ?? null },
    locationExtras: { instagram: stored?.location ?? null },
  };
};

/** Accounts that are connected without a Facebook page take no partnership and no chosen sound. */
export const hasFacebookPage = ({ type }: Pick<SocialProfile, 'type'>) => type === 'fb_ig_business';

export const toInstagramOptions = (
  { instagramExtras, locationExtras, boostingExtras }: Partial<ComposePageValueV1>,
  channel: Pick<SocialProfile, 'type'>,
): InstagramExtras => {
  const { isDeliveryTypeNotification, mobileNotifyUsers, linkInBio, boosting, audio, audioName, ...extras } =
    instagramExtras ?? {};
  const options = {
    ...extras,
    // How this link is tracked goes out with the post's own.
    linkInBio: definedFields({ link: linkInBio?.link }),
    location: locationExtras?.instagram,
    boosting: boostingExtras?.instagram ?? undefined,
  };
  return definedFields(
    hasFacebookPage(channel)
      ? { ...options, audio, audioName }
      : { ...options, isPaidPartnership: false, brandedContentSponsors: [] },
  );
};
