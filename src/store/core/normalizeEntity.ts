import type { EntityId } from './actions';

type IdsOf<V> = NonNullable<V> extends readonly unknown[] ? EntityId[] : EntityId | undefined;

interface NormalizedEntity<T, K extends keyof T> {
  /** The record with ids in place of the records embedded in it. */
  entity: Omit<T, K> & { [Field in K]: IdsOf<T[Field]> };
  /** What was embedded, as it came. */
  subEntities: Partial<Pick<T, K>>;
}

const idOf = (value: unknown) => (value as { id?: EntityId } | null | undefined)?.id;

export const normalizeEntity = <T extends object, K extends keyof T>(
  record: T,
  fields: readonly K[],
): NormalizedEntity<T, K> => ({
  entity: {
    ...record,
    ...Object.fromEntries(
      fields.map((field) => {
        const value = record[field];
        return [field, Array.isArray(value) ? value.map(idOf) : idOf(value)];
      }),
    ),
  } as unknown as NormalizedEntity<T, K>['entity'],
  subEntities: Object.fromEntries(
    fields.filter((field) => Object.hasOwn(record, field)).map((field) => [field, record[field]]),
  ) as Partial<Pick<T, K>>,
});

export const extractNormalizedEntitiesMainEntities = <T, K extends keyof T>(
  normalized: readonly NormalizedEntity<T, K>[],
) => normalized.map(({ entity }) => entity);

/** One value for each record, absent where the record had none. */
export const extractNormalizedEntitiesSubEntities = <T, K extends keyof T, Field extends K>(
  normalized: readonly NormalizedEntity<T, K>[],
  field: Field,
) => normalized.map(({ subEntities }) => subEntities[field]);
