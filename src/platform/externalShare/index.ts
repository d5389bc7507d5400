import { requireOptionalNativeModule } from 'expo';
import { Linking, Platform } from 'react-native';
import Share from 'react-native-share';
import type { ExternalShare, ShareTarget } from './ExternalShare';

// In Japan and other parts of Asia, TikTok is another app. The build names them all to both systems.
const SCHEMES: Record<ShareTarget, string[]> = {
  instagram: ['instagram://'],
  tiktok: ['snssdk1233://', 'snssdk1180://'],
};
const PACKAGES: Record<ShareTarget, string[]> = {
  instagram: ['com.instagram.android'],
  tiktok: ['com.zhiliaoapp.musically', 'com.ss.android.ugc.trill'],
};
const INSTAGRAM_FEED = 'instagram://share';
const INSTAGRAM_STORY = 'instagram://story-camera';

const firstThat = async (names: string[], test: (name: string) => Promise<boolean>) => {
  const answers = await Promise.all(names.map((name) => test(name).catch(() => false)));
  return names.find((_name, index) => answers[index]);
};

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
  isInstalled: async (target) => !!(await firstThat(PACKAGES[target], isPackageInstalled)),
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

// The system refuses an address that no app answers to.
const openFirst = ([scheme, ...others]: string[]): Promise<unknown> =>
  scheme ? Linking.openURL(scheme).catch(() => openFirst(others)) : Promise.resolve(false);

const onIos: ExternalShare = {
  isInstalled: async (target) => !!(await firstThat(SCHEMES[target], (url) => Linking.canOpenURL(url))),
  shareOnInstagram: (shareType) => {
    if (shareType === 'feed') Linking.openURL(INSTAGRAM_FEED).catch(() => {});
    if (shareType === 'story') Linking.openURL(INSTAGRAM_STORY).catch(() => {});
  },
  shareOnTikTok: () => openFirst(SCHEMES.tiktok),
};

/** Hands over to the Instagram and TikTok apps. */
export const externalShare: ExternalShare = Platform.OS === 'ios' ? onIos : onAndroid;
