import { type DeviceLocale, getDeviceLocales, useDeviceLocales } from '@/platform/locale';
import { CommonConstants, type Language } from '@/shared/constants/CommonConstants';

interface AppLocale {
  languageTag: Language;
  isRTL: boolean;
}

const findBestLocale = (preferred: DeviceLocale[]): AppLocale => {
  for (const { languageTag, isRTL } of preferred) {
    const language = languageTag.toLowerCase().split(/[-_]/)[0];
    const match = CommonConstants.LANGUAGES.find((supported: string) => supported === language);
    if (match) return { languageTag: match, isRTL };
  }
  return { languageTag: CommonConstants.LANGUAGE_DEFAULT, isRTL: false };
};

/** For callers outside of a component, such as request headers. */
export const getLocale = () => findBestLocale(getDeviceLocales());

export const useLocale = () => findBestLocale(useDeviceLocales());
