import type * as Application from 'expo-application';
import type * as Device from 'expo-device';
import type { DeviceFacts } from './DeviceFacts';

// Required when they are needed: other hosts load the client where there is no phone.
const getApplication = (): typeof Application => require('expo-application');
const getDevice = (): typeof Device => require('expo-device');

/** What the phone says of itself and of the installed app. */
export const deviceFacts: DeviceFacts = {
  get versionName() {
    return getApplication().nativeApplicationVersion ?? '';
  },
  get buildNumber() {
    return getApplication().nativeBuildVersion ?? '';
  },
  get modelId() {
    return getDevice().modelId ?? getDevice().modelName ?? '';
  },
  get systemName() {
    return getDevice().osName ?? '';
  },
};
