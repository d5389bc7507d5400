import type LinkifyIt from 'linkify-it';
import { urlHost } from '@/shared/utils/isSecureUrl';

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

// Chinese, Japanese and Korean stand beside an address without a blank; inside of one they are written in
// percent signs.
const EAST_ASIAN = /[\u3000-\u30ff\u3400-\u9fff\uac00-\ud7af\uf900-\ufaff\uff00-\uffef\u{20000}-\u{3ffff}]/gu;

/** The web addresses in a text, as they were written. E-mail addresses are none. */
export const extractUrlsFromText = (text: string | null | undefined): string[] => {
  // The finder needs a scheme or a dot; most texts have neither while they are typed.
  if (!text?.includes('.') && !text?.includes('://')) return [];
  const spaced = text.replace(EAST_ASIAN, (character) => ' '.repeat(character.length));
  return (linkFinder().match(spaced) ?? []).map(({ index, lastIndex }) => text.slice(index, lastIndex));
};

const META_NAMES = ['facebook', 'fb', 'instagram', 'messenger', 'whatsapp'];

/** Tells by the name alone, so never trust a host because of it. */
export const isMetaDomain = (url: string): boolean => {
  const host = urlHost(url);
  return META_NAMES.some((name) => host?.includes(name));
};
