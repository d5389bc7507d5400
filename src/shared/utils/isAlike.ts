import { isDeepEqual } from './isDeepEqual';
import { isPlainRecord } from './isPlainRecord';

export const isEmpty = (value: unknown): boolean => {
  if (value === undefined || value === null || value === '' || value === false) return true;
  if (Array.isArray(value)) return value.length === 0;
  return isPlainRecord(value) && Object.values(value).every(isEmpty);
};

// The service and the page spell the same moment in different ways.
const isSameMoment = (a: unknown, b: unknown) =>
  [a, b].every((text) => typeof text === 'string' && /^\d{4}-\d\d-\d\dT/.test(text)) &&
  Date.parse(String(a)) === Date.parse(String(b));

/** Forms fill in what is missing as soon as they are shown: absent, null and empty mean the same. */
export const isAlike = (a: unknown, b: unknown): boolean => {
  if (a === b || isSameMoment(a, b)) return true;
  if (isEmpty(a) || isEmpty(b)) return isEmpty(a) && isEmpty(b);
  if (!isPlainRecord(a) || !isPlainRecord(b)) return isDeepEqual(a, b);
  return [...new Set([...Object.keys(a), ...Object.keys(b)])].every((key) => isAlike(a[key], b[key]));
};
