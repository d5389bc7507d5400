import type { EntityId } from './actions';
import { copyEntities, type EntityMap, findChanges, noteChanges } from './entityAdapter';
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
  let last: {
    entities: EntityMap<Stored>;
    ids: readonly EntityId[];
    others: EntityMap<Other>;
    joined: EntityMap<Joined>;
  } = { entities: NOTHING, ids: [], others: NOTHING, joined: NOTHING };
  return createMemoSelector([stored, others], (entities = NOTHING, now) => {
    // The stored records that were replaced, where nobody has to look through all of them to know.
    const replaced = entities === last.entities ? [] : findChanges(last.entities, entities);
    const ids = replaced ? last.ids : Object.keys(entities);
    const hasOtherChanged = (id: EntityId | null | undefined) => id != null && now[id] !== last.others[id];
    const isChanged = (id: EntityId) =>
      (!replaced && last.entities[id] !== entities[id]) ||
      (now !== last.others && otherIdsOf(entities[id], now).some(hasOtherChanged));

    const changed = new Set(replaced);
    if (!replaced || now !== last.others) for (const id of ids) if (isChanged(id)) changed.add(id);
    let { joined } = last;
    // Only now: a map of thousands takes longer to build than to look through.
    if (changed.size > 0 || ids.length !== last.ids.length) {
      joined = replaced ? copyEntities(ids, last.joined) : Object.create(null);
      for (const id of replaced ? changed : ids) {
        joined[id] = changed.has(id) ? join(entities[id], now) : last.joined[id];
      }
      if (replaced) noteChanges(last.joined, joined, [...changed]);
    }
    last = { entities, ids, others: now, joined };
    return joined;
  });
};
