// The bundler writes a setting into the bundle only where its full name stands, hence one line each.
export const settingsFromBuild = {
  IS_BUILD: process.env.EXPO_PUBLIC_IS_BUILD,
  APP_NAME: process.env.EXPO_PUBLIC_APP_NAME,
  IOS_BUNDLE_ID: process.env.EXPO_PUBLIC_IOS_BUNDLE_ID,
  ANDROID_PACKAGE_NAME: process.env.EXPO_PUBLIC_ANDROID_PACKAGE_NAME,
  LINK_URI_SCHEME: process.env.EXPO_PUBLIC_LINK_URI_SCHEME,
  BASE_DOMAIN: process.env.EXPO_PUBLIC_BASE_DOMAIN,
  BASE_SUB_DOMAIN: process.env.EXPO_PUBLIC_BASE_SUB_DOMAIN,
  API_PREFIX: process.env.EXPO_PUBLIC_API_PREFIX,
  FACEBOOK_APP_ID: process.env.EXPO_PUBLIC_FACEBOOK_APP_ID,
  AMPLITUDE_API_KEY: process.env.EXPO_PUBLIC_AMPLITUDE_API_KEY,
  PUSHER_KEY: process.env.EXPO_PUBLIC_PUSHER_KEY,
  PUSHER_CLUSTER: process.env.EXPO_PUBLIC_PUSHER_CLUSTER,
  NO_FLIPPER: process.env.EXPO_PUBLIC_NO_FLIPPER,
  DSN: process.env.EXPO_PUBLIC_DSN,
  BASE_URL_DOMAIN: process.env.EXPO_PUBLIC_BASE_URL_DOMAIN,
  HELP_HOST: process.env.EXPO_PUBLIC_HELP_HOST,
  ICON_HOST: process.env.EXPO_PUBLIC_ICON_HOST,
  TYPEAHEAD_HOST: process.env.EXPO_PUBLIC_TYPEAHEAD_HOST,
};

export type BuildSettings = { readonly [Key in keyof typeof settingsFromBuild]?: string };
