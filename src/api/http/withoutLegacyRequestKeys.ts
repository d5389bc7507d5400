import { isPlainRecord } from '@/shared/utils/isPlainRecord';

/** The current key and the older one that it replaces. */
const LEGACY_KEYS = [
  ['userOrGroupIds', 'URNs'],
  ['userOrGroupId', 'URN'],
] as const;

const clean = (value: unknown): unknown => {
  if (Array.isArray(value)) {
    const items = value.map(clean);
    return items.some((item, index) => item !== value[index]) ? items : value;
  }
  if (!isPlainRecord(value)) return value;
  const replaced: string[] = LEGACY_KEYS.filter(
    ([current, legacy]) => Object.hasOwn(value, current) && Object.hasOwn(value, legacy),
  ).map(([, legacy]) => legacy);
  const entries = Object.entries(value)
    .filter(([key]) => !replaced.includes(key))
    .map(([key, field]) => [key, clean(field)] as const);
  const isChanged = replaced.length > 0 || entries.some(([key, field]) => field !== value[key]);
  return isChanged ? Object.fromEntries(entries) : value;
};

/** Records read from the service may hold a field under both names; only the current one is sent back. */
export const withoutLegacyRequestKeys = <Body>(body: Body): Body => clean(body) as Body;
