import type LinkifyIt from 'linkify-it';
import { urlHost } from '@/shared/utils/isSecureUrl';
import { letAddressesStandApart } from '@/shared/utils/letAddressesStandApart';

let finder: LinkifyIt | undefined;

/** Loaded when first needed: the start needs no links. */
const linkFinder = (): LinkifyIt => {
  if (!finder) {
    // The browser's bundle gets the ES module, everyone else the plain one.
    const loaded: typeof LinkifyIt & { default?: typeof LinkifyIt } = require('linkify-it');
    finder = new (loaded.default ?? loaded)({}, { fuzzyEmail: false, fuzzyIP: false });
    for (const scheme of ['mailto:', 'ftp:', '//']) finder.add(scheme, null);
  }
  return finder;
};

/** The web addresses in a text, as they were written. E-mail addresses are none. */
export const extractUrlsFromText = (text: string | null | undefined): string[] => {
  // The finder needs a scheme or a dot; most texts have neither while they are typed.
  if (!text?.includes('.') && !text?.includes('://')) return [];
  return (linkFinder().match(letAddressesStandApart(text)) ?? []).map(({ text: address }) => address);
};

const META_NAMES = ['facebook', 'fb', 'instagram', 'messenger', 'whatsapp'];

/** Tells by the name alone, so never trust a host because of it. */
export const isMetaDomain = (url: string): boolean => {
  const host = urlHost(url);
  return META_NAMES.some((name) => host?.includes(name));
};
