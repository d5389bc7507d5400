import { PublishPostConstants } from '@/shared/constants/PublishPostConstants';

// Written out, as the phones' engine does not know all classes of characters.
const FORMAT_CHARACTERS =
  /[\u00ad\u0600-\u0605\u061c\u06dd\u070f\u0890\u0891\u08e2\u180e\u200b-\u200f\u202a-\u202e\u2060-\u2064\u2066-\u206f\ufeff\ufff9-\ufffb\u{110bd}\u{110cd}\u{13430}-\u{1343f}\u{1bca0}-\u{1bca3}\u{1d173}-\u{1d17a}\u{e0001}\u{e0020}-\u{e007f}]/gu;
const CONTROLS = '\\u0000-\\u001f\\u007f-\\u009f';
const CONTROL = new RegExp(`[${CONTROLS}]`);
const GAPS = new RegExp(`[\\s${CONTROLS}]+`, 'g');

/** The title that a team gives a post, as it may be stored: one line of visible text. */
export const toComposeV2PlainTextName = (name: string | null | undefined): string | null => {
  if (!name) return null;
  const line = name
    .replace(FORMAT_CHARACTERS, '')
    .replace(GAPS, (gap) => (CONTROL.test(gap) ? ' ' : gap))
    .replace(/ {2,}/g, ' ')
    .trim();
  return [...line].slice(0, PublishPostConstants.POST_TITLE_MAX_LENGTH).join('').trim() || null;
};
