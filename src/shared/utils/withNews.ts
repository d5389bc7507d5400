import { isDeepEqual } from './isDeepEqual';
import { isPlainRecord } from './isPlainRecord';

/** The fields that are others in the second record, as they are there. */
export const differenceOf = <Fields extends object>(before: Fields, after: Fields): Partial<Fields> => {
  const names = [...new Set([...Object.keys(before), ...Object.keys(after)])] as (keyof Fields)[];
  const differing = names.filter((name) => !isDeepEqual(before[name], after[name]));
  return Object.fromEntries(differing.map((name) => [name, after[name]])) as Partial<Fields>;
};

/** The first value with what has become another between the two others, part by part. */
export const withNews = (opened: unknown, before: unknown, after: unknown): unknown => {
  if (!isPlainRecord(before) || !isPlainRecord(after)) return after;
  const own = isPlainRecord(opened) ? opened : {};
  const news = Object.keys(differenceOf(before, after)).map((name) => [
    name,
    withNews(own[name], before[name], after[name]),
  ]);
  return { ...own, ...Object.fromEntries(news) };
};
