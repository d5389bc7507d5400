import { isPlainRecord } from './isPlainRecord';

/** Null says "every space" here, in place of a list of some. */
const SPACES = 'spaceIds';
/** The answer itself: that a map of records is empty, it may well say. */
const ANSWER = 'data';
/** Counts: one that a network does not know is null, and no 0. */
const COUNTS = 'insights';
/** Ids are longer. */
const PLACE = /^\d{1,4}$/;

const isEmptyRecord = (value: unknown) => {
  if (typeof value !== 'object' || Array.isArray(value)) return false;
  for (const _key in value) return false;
  return true;
};

const isNothing = (field: unknown, key: string) =>
  field === null ? key !== SPACES : key !== ANSWER && isEmptyRecord(field);

const isNumbered = (record: object) => {
  for (const key in record) if (!PLACE.test(key)) return false;
  return !isEmptyRecord(record);
};

/**
 * The service is not careful about the shape of its records, and a page that counts on it would break. So every answer and
 * every live event passes here first:
 *
 * - Whatever a record lacks, a text, a list, a record inside, may come as null or `{}`. Defaults hold for absent values
 *   only, so each becomes `undefined`. Its field stays: where records are merged, it clears what was there before. Lists
 *   lose their empty places, except for series of numbers, which may have gaps. An empty text says something: a member
 *   has taken the title of a link away.
 * - A list may come as an object that numbers its items. It becomes a list again.
 *
 * Changes what it is given.
 */
export const mendShape = <Value>(value: Value): Value => {
  if (typeof value !== 'object' || value === null) return value;
  if (Array.isArray(value)) {
    const hasGaps = value.includes(null) && !value.some((item) => typeof item === 'number');
    const items = hasGaps ? value.filter((item) => item !== null) : value;
    for (let i = 0; i < items.length; i++) items[i] = mendShape(items[i]);
    return items as Value;
  }
  if (!isPlainRecord(value)) return value;
  if (isNumbered(value)) return mendShape(Object.values(value)) as Value;
  const record: Record<string, unknown> = value;
  // An answer may hold thousands of records: this copies none, and writes only what changes.
  for (const key in record) {
    const field = record[key];
    if (isNothing(field, key)) record[key] = undefined;
    else if (typeof field === 'object' && field !== null && key !== COUNTS) {
      const mended = mendShape(field);
      if (mended !== field) record[key] = mended;
    }
  }
  return value;
};
