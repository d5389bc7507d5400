import Storage from '@react-native-async-storage/async-storage';
import { isPlainRecord } from '@/shared/utils/isPlainRecord';
import { parseStored } from '@/shared/utils/parseStored';

/** Where a member's words wait; other records of the device tell what became of them. */
export const isTextKey = (key: string) =>
  /\/(reply|note|privateReply|deletion|rejection|edit|contactEdit|mediaTexts)$/.test(key);

/** Those that are emptied once they have gone out. */
const isEmptiedKey = (key: string) => isTextKey(key) || key.endsWith('/decision');

/** What a member, or a sending, has left in a draft. All else is filled in by the forms. */
const CONTENTS = [
  'text',
  'medias',
  'actions',
  'macro',
  'rejectionReason',
  'altText',
  'description',
  'sending',
  'earlier',
  'older',
  'owed',
  'unanswered',
  'unsaved',
];

export const hasContents = (draft: object) =>
  CONTENTS.some((name) => {
    const value = (draft as Record<string, unknown>)[name];
    return Array.isArray(value) ? value.length > 0 : !!value;
  });

export const isEmptyDraft = (stored: string | null) => {
  try {
    const draft = parseStored<unknown>(stored ?? '{}');
    // What has another form was not written by this version: it may hold words all the same.
    return isPlainRecord(draft) && !hasContents(draft);
  } catch {
    return false;
  }
};

/** Read in parts: there may be thousands. */
const AT_ONCE = 200;

/**
 * An answered conversation leaves an empty draft, which other tabs follow as long as they show it. With years of them,
 * an Android phone has no room for new words.
 */
export const removeEmptyDrafts = async (isHeld: (key: string) => boolean) => {
  const keys = (await Storage.getAllKeys()).filter(isEmptiedKey);
  for (let start = 0; start < keys.length; start += AT_ONCE) {
    const entries = await Storage.multiGet(keys.slice(start, start + AT_ONCE));
    const empty = entries.flatMap(([key, stored]) => (!isHeld(key) && isEmptyDraft(stored) ? [key] : []));
    if (empty.length > 0) await Storage.multiRemove(empty);
  }
};
