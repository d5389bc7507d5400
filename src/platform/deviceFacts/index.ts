import * as Application from 'expo-application';
import * as Device from 'expo-device';
import type { DeviceFacts } from './DeviceFacts';

/** What the phone says of itself and of the installed app. */
export const deviceFacts: DeviceFacts = {
  versionName: Application.nativeApplicationVersion ?? '',
  buildNumber: Application.nativeBuildVersion ?? '',
  modelId: Device.modelId ?? Device.modelName ?? '',
  systemName: Device.osName ?? '',
};
