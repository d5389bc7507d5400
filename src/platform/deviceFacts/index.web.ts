import Constants from 'expo-constants';
import type { DeviceFacts } from './DeviceFacts';

/** A browser knows the version of the page that it shows, and no device. */
export const deviceFacts: DeviceFacts = {
  versionName: Constants.expoConfig?.version ?? '',
  buildNumber: '0',
  modelId: 'browser',
  systemName: 'Web',
};
