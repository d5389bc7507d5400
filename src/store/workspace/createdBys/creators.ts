import { UnreadableAnswer } from '@/api/http/UnreadableAnswer';
import type { CreatedBy } from '@/shared/records/createdBy';
import type { EntityId, StoreAction } from '@/store/core/actions';
import { type EntityMap, entityOf } from '@/store/core/entityAdapter';
import { createJoinedEntities } from '@/store/core/joinedEntities';
import {
  extractNormalizedEntitiesMainEntities,
  extractNormalizedEntitiesSubEntities,
  normalizeEntity,
} from '@/store/core/normalizeEntity';
import type { RootSelector } from '@/store/core/selectors';
import { createdBysActions } from './actions';
import type { CreatedBysSelectors } from './selectors';

interface Created {
  id?: unknown;
  createdBy?: unknown;
}

/** The same record with the id of its creator in the creator's place. */
export type WithCreatorId<T extends Created> = Omit<T, 'createdBy'> & { createdBy?: EntityId };

/** The records as slices keep them. Their creators go into a slice of their own; without any there is no action. */
export const normalizeCreators = <T extends Created>(records: readonly T[]) => {
  const normalized = records.map((record) => normalizeEntity<T, 'createdBy'>(record, ['createdBy']));
  const creators = extractNormalizedEntitiesSubEntities(normalized, 'createdBy').filter(Boolean);
  return {
    entities: extractNormalizedEntitiesMainEntities(normalized) as unknown as WithCreatorId<T>[],
    createdBysAction: creators.length > 0 ? createdBysActions.addMany(creators as CreatedBy[]) : undefined,
  };
};

export const normalizeCreator = <T extends Created>(record: T) => {
  const { createdBysAction, entities } = normalizeCreators([record]);
  return { createdBysAction, entity: entities[0]! };
};

/** The results of a request that answers a whole record. What has no id is none. */
export const succeedWithCreator = <T extends Created>(
  record: T,
  succeed: (stored: WithCreatorId<T>) => StoreAction,
) => {
  if (!record.id) throw new UnreadableAnswer();
  const { createdBysAction, entity } = normalizeCreator(record);
  return [createdBysAction, succeed(entity)];
};

/** The records of a slice with their creators, or with `unknown` where the creator isn't known. */
export const joinCreators = <T extends Created, Stored extends { createdBy?: EntityId | null }>(
  state: RootSelector<{ entities: EntityMap<Stored> } | undefined>,
  createdBys: CreatedBysSelectors,
  { unknown }: { unknown?: null } = { unknown: null },
) =>
  createJoinedEntities(
    (root) => state(root)?.entities,
    createdBys.entities,
    ({ createdBy }: Stored) => [createdBy],
    (record, creators) =>
      ({ ...record, createdBy: entityOf(creators, record.createdBy) ?? unknown }) as unknown as T,
  );
