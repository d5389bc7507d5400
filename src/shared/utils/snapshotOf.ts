import { isPlainRecord } from './isPlainRecord';

/**
 * A copy that keeps its contents, whatever becomes of the value. Lists and records with the same contents as in the
 * snapshot before are taken from there, so that whoever compares by identity sees what has changed.
 */
export const snapshotOf = <Value>(value: Value, before?: Value): Value => copy(value, before) as Value;

const copy = (value: unknown, before: unknown): unknown => {
  if (Array.isArray(value)) {
    const old = Array.isArray(before) ? before : [];
    const list = value.map((item, index) => copy(item, old[index]));
    return before === old &&
      list.length === old.length &&
      list.every((item, index) => Object.is(item, old[index]))
      ? before
      : list;
  }
  if (!isPlainRecord(value)) return value;
  const old = isPlainRecord(before) ? before : {};
  const entries = Object.entries(value).map(([key, field]) => [key, copy(field, old[key])] as const);
  return before === old &&
    entries.length === Object.keys(old).length &&
    entries.every(([key, field]) => Object.hasOwn(old, key) && Object.is(field, old[key]))
    ? before
    : Object.fromEntries(entries);
};
