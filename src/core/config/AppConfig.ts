import { buildSettings } from '@/platform/settings';
import { serviceSettings } from '@/platform/settings/serviceSettings';

const flag = (text: string | undefined) => !!Number(text);

/** Fixed when the app is built. A setting that was given as an empty text stays empty. */
export const AppConfig = {
  /** True in release builds: only errors are logged and the store has no development tools. */
  IS_BUILD: flag(buildSettings.IS_BUILD),
  APP_NAME: buildSettings.APP_NAME ?? 'Tallowmere',
  IOS_BUNDLE_ID: buildSettings.IOS_BUNDLE_ID ?? 'com.tallowmere.ios',
  ANDROID_PACKAGE_NAME: buildSettings.ANDROID_PACKAGE_NAME ?? 'me.driftlings.droid',
  LINK_URI_SCHEME: buildSettings.LINK_URI_SCHEME ?? 'tallowmere',
  BASE_DOMAIN: serviceSettings.BASE_DOMAIN as string,
  BASE_SUB_DOMAIN: buildSettings.BASE_SUB_DOMAIN ?? 'space',
  API_PREFIX: buildSettings.API_PREFIX ?? 'api',
  FACEBOOK_APP_ID: buildSettings.FACEBOOK_APP_ID ?? '',
  AMPLITUDE_API_KEY: buildSettings.AMPLITUDE_API_KEY ?? '',
  PUSHER_KEY: buildSettings.PUSHER_KEY ?? '',
  PUSHER_CLUSTER: buildSettings.PUSHER_CLUSTER ?? '',
  NO_FLIPPER: flag(buildSettings.NO_FLIPPER),
} as const;

export type AppConfig = typeof AppConfig;
