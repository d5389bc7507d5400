import type { Language } from '@/shared/constants/CommonConstants';
import type { MessageCatalog } from './MessageCatalog';

// Required where they are needed: a catalog that nobody reads is never evaluated.
const CATALOGS: Record<Language, () => MessageCatalog[]> = {
  en: () => [
    (require('./coreEn') as typeof import('./coreEn')).coreEn,
    (require('./mobileEn') as typeof import('./mobileEn')).mobileEn,
    (require('./appEn') as typeof import('./appEn')).appEn,
  ],
  ja: () => [
    (require('./coreJa') as typeof import('./coreJa')).coreJa,
    (require('./mobileJa') as typeof import('./mobileJa')).mobileJa,
    (require('./appJa') as typeof import('./appJa')).appJa,
  ],
};

/** The texts of a language in one map. A later catalog replaces a text of an earlier one; lists join. */
export const loadCatalog = (language: Language): MessageCatalog => {
  const merged: Record<string, MessageCatalog[string]> = {};
  for (const catalog of CATALOGS[language]()) {
    for (const [id, value] of Object.entries(catalog)) {
      const earlier = merged[id];
      merged[id] =
        Array.isArray(earlier) && Array.isArray(value) ? ([...earlier, ...value] as typeof value) : value;
    }
  }
  return merged;
};
