import { isPlainRecord } from './isPlainRecord';

/** Null says more here than that nothing is there: "every space", in place of a list of some. */
const MEANT = new Set(['spaceIds']);

/**
 * The service writes null for whatever a record lacks: a text, a list, a record inside. Defaults hold for absent values
 * only, so each null becomes `undefined`. Its field stays: where records are merged, it clears what was there before.
 * Lists lose their empty places, except for series of numbers, which may have gaps. Changes what it is given.
 */
export const withoutNulls = <Value>(value: Value): Value => {
  if (Array.isArray(value)) {
    const items = value.some((item) => typeof item === 'number')
      ? value
      : value.filter((item) => item !== null);
    return items.map(withoutNulls) as Value;
  }
  if (!isPlainRecord(value)) return value;
  const record: Record<string, unknown> = value;
  for (const [key, field] of Object.entries(record)) {
    if (field === null && !MEANT.has(key)) record[key] = undefined;
    else if (typeof field === 'object') record[key] = withoutNulls(field);
  }
  return value;
};
