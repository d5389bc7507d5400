import { requireOptionalNativeModule } from 'expo';
import { Linking, Platform } from 'react-native';
import Share from 'react-native-share';
import type { ExternalShare, ShareTarget } from './ExternalShare';

const SCHEMES: Record<ShareTarget, string> = { instagram: 'instagram://', tiktok: 'snssdk1233://' };
const PACKAGES: Record<ShareTarget, string> = {
  instagram: 'com.instagram.android',
  tiktok: 'com.zhiliaoapp.musically',
};
const INSTAGRAM_FEED = 'instagram://share';
const INSTAGRAM_STORY = 'instagram://story-camera';

const isPackageInstalled = async (name: string) => {
  const answer: boolean | { isInstalled: boolean } = await Share.isPackageInstalled(name);
  return typeof answer === 'boolean' ? answer : answer.isInstalled;
};

const feedOnAndroid = (isVideo: boolean) =>
  Share.shareSingle({
    social: Share.Social.INSTAGRAM as never,
    url: INSTAGRAM_FEED,
    type: isVideo ? 'video/*' : 'image/*',
  });

const onAndroid: ExternalShare = {
  isInstalled: (target) => isPackageInstalled(PACKAGES[target]).catch(() => false),
  shareOnInstagram: (shareType, isVideo) => {
    // Not awaited: the member is in the other app by then.
    if (shareType === 'feed') feedOnAndroid(isVideo).catch(() => {});
    if (shareType === 'story') Linking.openURL(INSTAGRAM_STORY).catch(() => {});
  },
  shareOnTikTok: async () => {
    const module = requireOptionalNativeModule<{ shareOnTikTok: () => Promise<boolean> }>('TikTokShare');
    if (!module) console.warn('This build holds no TikTok share module');
    return module ? module.shareOnTikTok().catch(() => false) : false;
  },
};

const onIos: ExternalShare = {
  isInstalled: (target) => Linking.canOpenURL(SCHEMES[target]).catch(() => false),
  shareOnInstagram: (shareType) => {
    if (shareType === 'feed') Linking.openURL(INSTAGRAM_FEED).catch(() => {});
    if (shareType === 'story') Linking.openURL(INSTAGRAM_STORY).catch(() => {});
  },
  shareOnTikTok: () => Linking.openURL(SCHEMES.tiktok).catch(() => false),
};

/** Hands over to the Instagram and TikTok apps. */
export const externalShare: ExternalShare = Platform.OS === 'ios' ? onIos : onAndroid;
