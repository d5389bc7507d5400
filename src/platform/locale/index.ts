import { getLocales, useLocales } from 'expo-localization';

export interface DeviceLocale {
  /** For example "ja-JP". */
  languageTag: string;
  isRTL: boolean;
}

const toDeviceLocale = ({ languageTag, textDirection }: ReturnType<typeof getLocales>[number]) => ({
  languageTag,
  isRTL: textDirection === 'rtl',
});

/** The member's languages, the preferred one first. */
export const getDeviceLocales = (): DeviceLocale[] => getLocales().map(toDeviceLocale);

/** The same for a component, which is drawn anew when the member changes the device's languages. */
export const useDeviceLocales = (): DeviceLocale[] => useLocales().map(toDeviceLocale);
