import { isPlainRecord } from './isPlainRecord';

/** Null says more here than that nothing is there: "every space", in place of a list of some. */
const MEANT = new Set(['spaceIds']);
/** Counts: one that a network does not know is null, and no 0. */
const COUNTS = 'insights';

/**
 * The service writes null for whatever a record lacks: a text, a list, a record inside. Defaults hold for absent values
 * only, so each null becomes `undefined`. Its field stays: where records are merged, it clears what was there before.
 * Lists lose their empty places, except for series of numbers, which may have gaps. Changes what it is given.
 */
export const withoutNulls = <Value>(value: Value): Value => {
  if (typeof value !== 'object' || value === null) return value;
  if (Array.isArray(value)) {
    const hasGaps = value.includes(null) && !value.some((item) => typeof item === 'number');
    const items = hasGaps ? value.filter((item) => item !== null) : value;
    for (let i = 0; i < items.length; i++) items[i] = withoutNulls(items[i]);
    return items as Value;
  }
  if (!isPlainRecord(value)) return value;
  const record: Record<string, unknown> = value;
  // An answer may hold thousands of records: this copies none, and writes only what changes.
  for (const key in record) {
    const field = record[key];
    if (field === null) {
      if (!MEANT.has(key)) record[key] = undefined;
    } else if (typeof field === 'object' && key !== COUNTS) {
      const cleared = withoutNulls(field);
      if (cleared !== field) record[key] = cleared;
    }
  }
  return value;
};
