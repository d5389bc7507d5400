import type { Language } from '@/shared/constants/CommonConstants';

export interface KitLook {
  section?: string;
  dark: boolean;
  locale: Language;
  fontScale: number;
}

const device = globalThis as { tallowmereDevice?: { fontScale?: number } };

/** The look stands in the address, so that a reload and a test find it again. */
export const readLook = (): KitLook => {
  const query = new URLSearchParams(globalThis.location?.search);
  const fontScale = Number(query.get('text') ?? 1);
  device.tallowmereDevice = { ...device.tallowmereDevice, fontScale };
  return {
    section: query.get('section') ?? undefined,
    dark: query.get('theme') === 'dark',
    locale: query.get('language') === 'ja' ? 'ja' : 'en',
    fontScale,
  };
};

export const writeLook = ({ section, dark, locale, fontScale }: KitLook) => {
  device.tallowmereDevice = { ...device.tallowmereDevice, fontScale };
  const query = new URLSearchParams({
    theme: dark ? 'dark' : 'light',
    language: locale,
    text: `${fontScale}`,
  });
  if (section) query.set('section', section);
  globalThis.history?.replaceState(null, '', `?${query}`);
};
