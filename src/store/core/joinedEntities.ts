import type { EntityId } from './actions';
import { type EntityMap, entityOf } from './entityAdapter';
import { createMemoSelector } from './memoSelector';
import type { RootSelector } from './selectors';

/**
 * Records of one slice, each joined with the records of another that it names. A joined record stays the same
 * object until it or one of those changes, and the map of them until one of them does: a changed record
 * redraws one row, and one that nobody names redraws nothing.
 */
export const createJoinedEntities = <Stored, Other, Joined>(
  stored: RootSelector<EntityMap<Stored> | undefined>,
  others: RootSelector<EntityMap<Other>>,
  otherIdsOf: (entity: Stored, others: EntityMap<Other>) => readonly (EntityId | null | undefined)[],
  join: (entity: Stored, others: EntityMap<Other>) => Joined,
): RootSelector<EntityMap<Joined>> => {
  const NOTHING = Object.create(null);
  let last: { entities: EntityMap<Stored>; others: EntityMap<Other>; joined: EntityMap<Joined> } = {
    entities: NOTHING,
    others: NOTHING,
    joined: NOTHING,
  };
  return createMemoSelector([stored, others], (entities = NOTHING, now) => {
    const isUnchanged = (entity: Stored) =>
      now === last.others ||
      otherIdsOf(entity, now).every((id) => entityOf(now, id) === entityOf(last.others, id));

    const ids = Object.keys(entities);
    const joined: EntityMap<Joined> = Object.create(null);
    let isSame = ids.length === Object.keys(last.entities).length;
    for (const id of ids) {
      const entity = entities[id];
      if (last.entities[id] === entity && isUnchanged(entity)) joined[id] = last.joined[id];
      else {
        joined[id] = join(entity, now);
        isSame = false;
      }
    }
    last = { entities, others: now, joined: isSame ? last.joined : joined };
    return last.joined;
  });
};
