import type * as Localization from 'expo-localization';

export interface DeviceLocale {
  /** For example "ja-JP". */
  languageTag: string;
  isRTL: boolean;
}

// Required when it is needed: other hosts load the client where there is no phone.
const getLocalization = (): typeof Localization => require('expo-localization');

const toDeviceLocale = ({ languageTag, textDirection }: Localization.Locale) => ({
  languageTag,
  isRTL: textDirection === 'rtl',
});

/** The member's languages, the preferred one first. */
export const getDeviceLocales = (): DeviceLocale[] => getLocalization().getLocales().map(toDeviceLocale);

/** The same for a component, which is drawn anew when the member changes the device's languages. */
export const useDeviceLocales = (): DeviceLocale[] => getLocalization().useLocales().map(toDeviceLocale);
