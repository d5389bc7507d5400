import { openAuthSessionAsync } from 'expo-web-browser';
import { Platform } from 'react-native';
import type { AuthBrowser } from './AuthBrowser';

/** The system's browser for sign-ins, which shares no cookies with the member's own browser. */
export const authBrowser: AuthBrowser = {
  isAvailable: async () => Platform.OS === 'ios',
  open: (url, returnUrl) => openAuthSessionAsync(url, returnUrl, { preferEphemeralSession: true }),
};
