import type { ComposePageValueV1, ComposePreferences } from '@/shared/records/composeValue';
import type { TikTokExtras } from '@/shared/records/networkOptions';
import type { PublishPostOf } from '@/shared/records/publishPost';
import { definedFields } from '@/shared/utils/presentFields';

const createTikTokExtras = () =>
  ({
    disableComment: false,
    disableDuet: false,
    disableStitch: false,
    autoAddMusic: false,
    title: null,
    isDeliveryTypeNotification: false,
    mobileNotifyUsers: [],
    isAiGenerated: false,
    isBrandOrganic: false,
    isBrandedContent: false,
    ttoInviteLink: null,
    uploadToDraft: null,
    audio: null,
  }) satisfies TikTokExtras;

export const TIKTOK_EXTRAS_V1_INITIAL_VALUE: TikTokExtras = createTikTokExtras();

export const getTikTokExtrasInitialValue = (preferences: ComposePreferences): TikTokExtras => ({
  ...createTikTokExtras(),
  disableComment: preferences.tiktokDisableComments ?? false,
  disableDuet: preferences.tiktokDisableDuet ?? false,
  disableStitch: preferences.tiktokDisableStitch ?? false,
  autoAddMusic: preferences.tiktokAutoAddMusic ?? false,
  isDeliveryTypeNotification: preferences.tiktokIsDeliveryTypeNotification ?? false,
  isAiGenerated: preferences.tiktokIsAiGenerated ?? false,
  isBrandOrganic: preferences.tiktokIsBrandOrganic ?? false,
  isBrandedContent: preferences.tiktokIsBrandedContent ?? false,
  ttoInviteLink: preferences.tiktokTtoInviteLink ?? null,
});

/** The location has its own editing block. */
export const getTikTokExtrasV1OuterToInner = (
  extras: TikTokExtras | null | undefined,
  preferences: ComposePreferences,
): Omit<TikTokExtras, 'location'> => {
  const { location, ...inner } = { ...getTikTokExtrasInitialValue(preferences), ...extras };
  return inner;
};

export const getTikTokExtrasV1InnerToOuter = (inner: TikTokExtras, isPhotoPost: boolean): TikTokExtras => {
  const isBrandedContent = inner.isBrandedContent ?? false;
  const common = {
    disableComment: inner.disableComment ?? false,
    isDeliveryTypeNotification: inner.isDeliveryTypeNotification ?? false,
    isAiGenerated: !isPhotoPost && (inner.isAiGenerated ?? false),
    isBrandOrganic: inner.isBrandOrganic ?? false,
    isBrandedContent,
    ttoInviteLink: (!isPhotoPost && isBrandedContent && inner.ttoInviteLink) || null,
    uploadToDraft: null,
    mobileNotifyUsers: inner.mobileNotifyUsers ?? [],
  };
  return isPhotoPost
    ? {
        ...common,
        autoAddMusic: inner.autoAddMusic ?? false,
        title: inner.title ?? null,
        disableDuet: null,
        disableStitch: null,
        audio: inner.autoAddMusic ? null : (inner.audio ?? null),
      }
    : {
        ...common,
        autoAddMusic: null,
        title: null,
        disableDuet: inner.disableDuet ?? false,
        disableStitch: inner.disableStitch ?? false,
        audio: inner.audio ?? null,
      };
};

/** A stored post's options, as the composer keeps them. */
export const extractTikTokExtras = ({
  content,
  isDeliveryTypeNotification,
  mobileNotifyUsers,
}: PublishPostOf<unknown>) => {
  const stored = content?.tikTokOptions;
  const tikTokExtras: TikTokExtras = definedFields({
    ...(stored ?? createTikTokExtras()),
    isDeliveryTypeNotification,
    mobileNotifyUsers,
  });
  return { tikTokExtras, locationExtras: { tiktok: stored?.location ?? null } };
};

export const toTikTokOptions = ({
  tikTokExtras,
  locationExtras,
}: Partial<ComposePageValueV1>): TikTokExtras => {
  const { isDeliveryTypeNotification, mobileNotifyUsers, ...extras } = tikTokExtras ?? createTikTokExtras();
  return { ...extras, location: locationExtras?.tiktok ?? null };
};
