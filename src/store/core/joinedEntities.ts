import type { EntityId } from './actions';
import { type EntityMap, entityOf } from './entityAdapter';
import { createMemoSelector } from './memoSelector';
import type { RootSelector } from './selectors';

/**
 * Records of one slice, each joined with the record of another that it names, or with null where that one
 * isn't known. A joined record stays the same object until one of its two parts changes, so that one changed
 * record redraws one row.
 */
export const createJoinedEntities = <Stored extends object, Other, Joined>(
  stored: RootSelector<EntityMap<Stored> | undefined>,
  others: RootSelector<EntityMap<Other>>,
  otherIdOf: (entity: Stored) => EntityId | null | undefined,
  join: (entity: Stored, other: Other | null) => Joined,
): RootSelector<EntityMap<Joined>> => {
  const earlier = new WeakMap<Stored, { other: Other | null; joined: Joined }>();
  const joinOnce = (entity: Stored, other: Other | null) => {
    const known = earlier.get(entity);
    if (known?.other === other) return known.joined;
    const joined = join(entity, other);
    earlier.set(entity, { other, joined });
    return joined;
  };
  return createMemoSelector([stored, others], (entities, othersById) => {
    const all: EntityMap<Joined> = Object.create(null);
    for (const [id, entity] of Object.entries(entities ?? {})) {
      all[id] = joinOnce(entity, entityOf(othersById, otherIdOf(entity)) ?? null);
    }
    return all;
  });
};
