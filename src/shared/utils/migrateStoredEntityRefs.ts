const LEGACY_REF = /^urn:tl:([^:]+):(.+)$/;
const PLAIN_USER_ID = /^[0-9a-f]{32}$/;

/** A reference as earlier versions of the app stored it becomes the id of today. Any other text stays. */
export const migrateStoredEntityRef = (text: string) => {
  const [, kind, id] = LEGACY_REF.exec(text) ?? [];
  if (!id) return text;
  return kind === 'user' && PLAIN_USER_ID.test(id) ? `user_${id}` : id;
};

const replaceLegacyKey = (record: Record<string, unknown>) => {
  if (!Object.hasOwn(record, 'URNs')) return record;
  const { URNs, ...rest } = record;
  return { userOrGroupIds: URNs, ...rest };
};

/** Rewrites a value that was read from the device. What holds nothing old comes back as the same object. */
export const migrateStoredEntityRefs = <T>(value: T): T => {
  const migrate = (item: unknown): unknown => {
    if (typeof item === 'string') return migrateStoredEntityRef(item);
    if (Array.isArray(item)) {
      const items = item.map(migrate);
      return items.some((next, index) => next !== item[index]) ? items : item;
    }
    if (typeof item !== 'object' || item === null) return item;
    const record = replaceLegacyKey(item as Record<string, unknown>);
    const entries = Object.entries(record).map(([key, field]) => [key, migrate(field)] as const);
    const isChanged = record !== item || entries.some(([key, field]) => field !== record[key]);
    return isChanged ? Object.fromEntries(entries) : item;
  };
  return migrate(value) as T;
};
