import { useSyncExternalStore } from 'react';
import type { DeviceLocale } from './index';

// Not from the phones' library: to tell more than the app asks, it formats numbers in each language, which takes a
// browser up to a tenth of the start.
const RIGHT_TO_LEFT = /^(ar|dv|fa|he|iw|ps|ur|yi)\b/i;

export const getDeviceLocales = (): DeviceLocale[] =>
  navigator.languages.map((languageTag) => ({ languageTag, isRTL: RIGHT_TO_LEFT.test(languageTag) }));

const onLanguageChange = (listener: () => void) => {
  window.addEventListener('languagechange', listener);
  return () => window.removeEventListener('languagechange', listener);
};

export const useDeviceLocales = (): DeviceLocale[] => {
  useSyncExternalStore(onLanguageChange, () => navigator.languages.join());
  return getDeviceLocales();
};
