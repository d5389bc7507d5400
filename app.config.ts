import type { ExpoConfig } from 'expo/config';

const setting = (name: string, fallback: string) => process.env[`EXPO_PUBLIC_${name}`] ?? fallback;

const isRelease = !!Number(setting('IS_BUILD', '0'));

// Counts the uploads to the stores: each takes every number once.
const buildNumber = process.env.BUILD_NUMBER ?? '1';

// The files with the keys of the push and crash services. Without them the app builds and gets no pushes.
const { GOOGLE_SERVICES_JSON, GOOGLE_SERVICE_INFO_PLIST } = process.env;
const hasGoogleServices = !!GOOGLE_SERVICES_JSON && !!GOOGLE_SERVICE_INFO_PLIST;

const photosReason = 'Choose pictures and videos for your posts and replies.';
const savePhotosReason = 'Save the media of a post, to share them in another app.';
// No page opens the camera. The store asks for a reason all the same, since the picker's library could.
const cameraReason = 'Take pictures for your posts and replies.';

// `scripts/appIcons.mjs` draws what lies here. The colours are the theme's own: the first page follows without a flash.
const app = (name: string) => `./assets/app/${name}.png`;
const BRAND = '#325ca8';
const LIGHT = '#faf8fd';
const DARK = '#121316';

const config: ExpoConfig = {
  name: setting('APP_NAME', 'Tallowmere'),
  slug: 'tallowmere',
  version: '1.0.0',
  orientation: 'portrait',
  icon: app('icon'),
  scheme: setting('LINK_URI_SCHEME', 'tallowmere'),
  platforms: ['ios', 'android', 'web'],
  ios: {
    icon: { light: app('icon'), dark: app('icon-dark'), tinted: app('icon-tinted') },
    userInterfaceStyle: 'automatic',
    bundleIdentifier: setting('IOS_BUNDLE_ID', 'com.tallowmere.ios'),
    buildNumber,
    googleServicesFile: GOOGLE_SERVICE_INFO_PLIST,
    config: { usesNonExemptEncryption: false },
    entitlements: { 'aps-environment': isRelease ? 'production' : 'development' },
    infoPlist: {
      CFBundleAllowMixedLocalizations: true,
      // The apps that a post can be handed to.
      LSApplicationQueriesSchemes: ['instagram', 'snssdk1233', 'snssdk1180'],
    },
  },
  locales: {
    // An iPhone asks in the first of its languages that has a file here. Without one for English, that was Japanese.
    en: {
      ios: {
        NSPhotoLibraryUsageDescription: photosReason,
        NSPhotoLibraryAddUsageDescription: savePhotosReason,
        NSCameraUsageDescription: cameraReason,
      },
    },
    ja: {
      ios: {
        NSPhotoLibraryUsageDescription: '投稿や返信に使う写真と動画を選びます。',
        NSPhotoLibraryAddUsageDescription: '他のアプリでシェアするために、投稿のメディアを保存します。',
        NSCameraUsageDescription: '投稿や返信に使う写真を撮影します。',
      },
    },
  },
  android: {
    adaptiveIcon: {
      foregroundImage: app('icon-android'),
      monochromeImage: app('icon-android'),
      backgroundColor: BRAND,
    },
    package: setting('ANDROID_PACKAGE_NAME', 'me.driftlings.droid'),
    versionCode: Number(buildNumber),
    // Drafts hold what customers wrote: they do not belong into the member's private cloud.
    allowBackup: false,
    googleServicesFile: GOOGLE_SERVICES_JSON,
    permissions: ['POST_NOTIFICATIONS', 'WRITE_EXTERNAL_STORAGE', 'VIBRATE'],
    // Libraries ask for these, and nothing in the app needs them.
    blockedPermissions: [
      'android.permission.ACCESS_MEDIA_LOCATION',
      'android.permission.CAMERA',
      'android.permission.READ_EXTERNAL_STORAGE',
      'android.permission.READ_MEDIA_AUDIO',
      'android.permission.READ_MEDIA_IMAGES',
      'android.permission.READ_MEDIA_VIDEO',
      'android.permission.READ_MEDIA_VISUAL_USER_SELECTED',
      'android.permission.RECORD_AUDIO',
      'android.permission.SYSTEM_ALERT_WINDOW',
      'android.permission.USE_BIOMETRIC',
      'android.permission.USE_FINGERPRINT',
    ],
  },
  web: { bundler: 'metro', output: 'single' },
  plugins: [
    ['./plugins/withRootName', 'Mobile'],
    [
      './plugins/withShareTargets',
      ['com.instagram.android', 'com.zhiliaoapp.musically', 'com.ss.android.ugc.trill'],
    ],
    './plugins/withOneWindow',
    './plugins/withFirebasePods',
    './plugins/withLaunchNotification',
    ['./plugins/withNotificationIcon', app('notification')],
    // In the app from its first frame on, without waiting for a download from the bundle.
    ['expo-font', { fonts: ['./assets/fonts/tl-web-icons.ttf'] }],
    [
      'expo-splash-screen',
      {
        image: app('launch'),
        // Android shows what lies within a circle of 192.
        imageWidth: 140,
        backgroundColor: LIGHT,
        dark: { image: app('launch-dark'), backgroundColor: DARK },
      },
    ],
    [
      'expo-build-properties',
      {
        ios: {
          // The system's present way of opening windows, without which it ends the app at its start.
          enableSceneSupport: true,
          useFrameworks: 'static',
          forceStaticLinking: ['RNFBApp', 'RNFBMessaging', 'RNFBCrashlytics'],
        },
      },
    ],
    [
      'expo-image-picker',
      { photosPermission: photosReason, cameraPermission: cameraReason, microphonePermission: false },
    ],
    [
      'expo-media-library',
      { photosPermission: photosReason, savePhotosPermission: savePhotosReason, granularPermissions: [] },
    ],
    ...(hasGoogleServices ? ['@react-native-firebase/app', '@react-native-firebase/crashlytics'] : []),
  ],
};

export default config;
