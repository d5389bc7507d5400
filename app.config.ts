import type { ExpoConfig } from 'expo/config';

const setting = (name: string, fallback: string) => process.env[`EXPO_PUBLIC_${name}`] ?? fallback;

const config: ExpoConfig = {
  name: setting('APP_NAME', 'Tallowmere'),
  slug: 'tallowmere',
  version: '1.0.0',
  orientation: 'portrait',
  userInterfaceStyle: 'automatic',
  scheme: setting('LINK_URI_SCHEME', 'tallowmere'),
  platforms: ['ios', 'android', 'web'],
  ios: { bundleIdentifier: setting('IOS_BUNDLE_ID', 'com.tallowmere.ios') },
  android: { package: setting('ANDROID_PACKAGE_NAME', 'me.driftlings.droid') },
  web: { bundler: 'metro', output: 'single' },
  plugins: [['./plugins/withRootName', 'Mobile']],
};

export default config;
