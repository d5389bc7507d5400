import { isDeepEqual } from '@/shared/utils/isDeepEqual';
import type { EntityId, EntityUpdate } from './actions';
import { createMemoSelector } from './memoSelector';

export type EntityMap<T> = Record<EntityId, T>;

interface EntityCollection<T> {
  ids: EntityId[];
  entities: EntityMap<T>;
}

/** Every id in `ids` has a record and no record lives outside `ids`. */
export interface EntityState<T> extends EntityCollection<T> {
  currentItemId?: EntityId;
  loading?: boolean;
  loaded?: boolean;
}

interface EntityAdapterOptions<T> {
  selectId: (entity: T) => EntityId;
  /** `false` keeps the order in which records came. */
  sortComparer: false | ((a: T, b: T) => number);
}

/** The record kept under an id; names such as "constructor", which every record inherits, don't count. */
export const entityOf = <T>(
  entities: EntityMap<T> | undefined,
  id: EntityId | undefined | null,
): T | undefined => (id != null && entities && Object.hasOwn(entities, id) ? entities[id] : undefined);

export const entitiesOf = <T>(entities: EntityMap<T>, ids: readonly EntityId[]): T[] => {
  const found: T[] = [];
  // Without a prototype nothing is inherited: one look-up for each record instead of two.
  const isPure = Object.getPrototypeOf(entities) === null;
  for (const id of ids) {
    const entity = isPure || Object.hasOwn(entities, id) ? entities[id] : undefined;
    if (entity !== undefined) found.push(entity);
  }
  return found;
};

/** How a map of records came to be. Numbers stand for maps, so that none keeps an earlier one in memory. */
interface Origin {
  version: number;
  madeFrom?: number;
  changedIds?: readonly EntityId[];
}

const origins = new WeakMap<object, Origin>();
let lastVersion = 0;

const originOf = (entities: object) => {
  const known = origins.get(entities);
  if (known) return known;
  const origin: Origin = { version: ++lastVersion };
  origins.set(entities, origin);
  return origin;
};

/** Beyond this it is quicker to look through all records. */
const MOST_CHANGES = 20;

/** Notes that a map is another one with these records replaced, and none come or gone. */
export const noteChanges = (before: object, after: object, changedIds: readonly EntityId[]) => {
  if (changedIds.length > MOST_CHANGES) return;
  origins.set(after, { version: ++lastVersion, madeFrom: originOf(before).version, changedIds });
};

/** Which records were replaced between two maps; nothing when only a look through both could tell. */
export const findChanges = (before: object, after: object) => {
  const { madeFrom, changedIds } = originOf(after);
  return madeFrom !== undefined && madeFrom === origins.get(before)?.version ? changedIds : undefined;
};

/**
 * Lists records in the order of their ids, again and again: of thousands it looks up only those that have changed
 * since the last time.
 */
export const createEntityLister = <T>() => {
  let last: { ids: readonly EntityId[]; entities: EntityMap<T>; list: readonly T[] } | undefined;
  const renew = (ids: readonly EntityId[], entities: EntityMap<T>) => {
    // An id without a record has no place in the list.
    if (last?.ids !== ids || last.list.length !== ids.length) return undefined;
    const changedIds = findChanges(last.entities, entities);
    const places = changedIds?.map((id) => ids.indexOf(id));
    if (!changedIds || places?.includes(-1)) return undefined;
    const list = last.list.slice();
    for (const [i, id] of changedIds.entries()) list[places![i]!] = entities[id]!;
    return list;
  };
  return (ids: readonly EntityId[], entities: EntityMap<T>): T[] => {
    const list = renew(ids, entities) ?? entitiesOf(entities, ids);
    last = { ids, entities, list };
    return list;
  };
};

/** The ids that are meant: a list of them, or those of the records that pass a test. */
export const chosenIds = <T>(
  { ids, entities }: EntityCollection<T>,
  idsOrTest: readonly EntityId[] | ((entity: T) => boolean),
): readonly EntityId[] =>
  typeof idsOrTest === 'function'
    ? ids.filter((id) => Object.hasOwn(entities, id) && idsOrTest(entities[id]))
    : idsOrTest;

/** Whether all that a record says is held already: an answer that only repeats it should draw nothing anew. */
export const isHeld = <T extends { id: EntityId }>(entities: EntityMap<T>, record: T): boolean => {
  const held = entityOf(entities, record.id);
  return (
    held !== undefined &&
    (Object.keys(record) as (keyof T)[]).every((field) => isDeepEqual(held[field], record[field]))
  );
};

const hasChanges = <T>(entity: T, changes: Partial<T>) =>
  (Object.keys(changes) as (keyof T)[]).some(
    (key) => !Object.is(entity[key], changes[key]) || !Object.hasOwn(entity as object, key),
  );

/**
 * A copy to be changed, without a prototype, so that outside text such as "__proto__" is a key like any other. The
 * phones' engine copies twice as fast by itself as step by step; in a browser that takes five times as long.
 */
export const copyEntities = <T>(ids: readonly EntityId[], entities: EntityMap<T>): EntityMap<T> => {
  const copy: EntityMap<T> = Object.create(null);
  if ('HermesInternal' in globalThis) return Object.assign(copy, entities);
  for (const id of ids) copy[id] = entities[id];
  return copy;
};

/** Gathers the changes of one operation; copies ids and entities only when they really change. */
class CollectionChange<T> {
  private ids: EntityId[];
  private entities: EntityMap<T>;
  /** The records that were replaced, as long as none has come or gone. */
  private replacedIds: EntityId[] | undefined = [];

  constructor(
    private readonly before: EntityCollection<T>,
    private readonly options: EntityAdapterOptions<T>,
  ) {
    this.ids = before.ids;
    this.entities = before.entities;
  }

  /** The entities, to be changed in place. */
  private ownEntities() {
    const { entities } = this.before;
    if (this.entities === entities) this.entities = copyEntities(this.before.ids, entities);
    return this.entities;
  }

  clear() {
    if (this.ids.length === 0) return;
    this.replacedIds = undefined;
    this.ids = [];
    this.entities = Object.create(null);
  }

  /** What has no id is no record: an answer may leave it out. */
  add(entity: T) {
    const id = this.options.selectId(entity);
    if (id === undefined || Object.hasOwn(this.entities, id)) return;
    this.replacedIds = undefined;
    if (this.ids === this.before.ids) this.ids = [...this.ids];
    this.ids.push(id);
    this.ownEntities()[id] = entity;
  }

  set(entity: T) {
    const id = this.options.selectId(entity);
    if (!Object.hasOwn(this.entities, id)) return this.add(entity);
    if (this.entities[id] === entity) return;
    this.ownEntities()[id] = entity;
    this.replacedIds?.push(id);
  }

  update({ id, changes }: EntityUpdate<T>) {
    const stored = entityOf(this.entities, id);
    if (stored === undefined || !hasChanges(stored, changes)) return;
    const entity = { ...stored, ...changes };
    const newId = this.options.selectId(entity);
    const entities = this.ownEntities();
    if (String(newId) === String(id)) this.replacedIds?.push(id);
    else {
      this.replacedIds = undefined;
      delete entities[id];
      const isTaken = Object.hasOwn(entities, newId);
      this.ids = this.ids.flatMap((other) => (String(other) !== String(id) ? other : isTaken ? [] : newId));
    }
    entities[newId] = entity;
  }

  upsert(entity: T) {
    const id = this.options.selectId(entity);
    if (Object.hasOwn(this.entities, id)) this.update({ id, changes: entity });
    else this.add(entity);
  }

  remove(ids: readonly EntityId[]) {
    const present = new Set(ids.filter((id) => Object.hasOwn(this.entities, id)).map(String));
    if (present.size === 0) return;
    this.replacedIds = undefined;
    this.ids = this.ids.filter((id) => !present.has(String(id)));
    const entities = this.ownEntities();
    for (const id of present) delete entities[id];
  }

  applyTo<S extends EntityCollection<T>>(state: S): S {
    const { before, entities } = this;
    if (entities === before.entities) return state;
    if (this.replacedIds) noteChanges(before.entities, entities, this.replacedIds);
    const { sortComparer } = this.options;
    const ids = sortComparer
      ? [...this.ids].sort((a, b) => sortComparer(entities[a], entities[b]))
      : this.ids;
    const isSameOrder =
      ids === before.ids || (ids.length === before.ids.length && ids.every((id, i) => id === before.ids[i]));
    return { ...state, ids: isSameOrder ? before.ids : ids, entities };
  }
}

/** Later updates of one id win, field by field, before any of them is applied. */
const mergeUpdates = <T>(updates: readonly EntityUpdate<T>[]) => {
  const merged = new Map<string, EntityUpdate<T>>();
  for (const { id, changes } of updates) {
    merged.set(String(id), { id, changes: { ...merged.get(String(id))?.changes, ...changes } as Partial<T> });
  }
  return [...merged.values()];
};

/**
 * The collection operations of an entity slice: payload first, state last. An operation that finds nothing
 * to do returns the very state it got, so that no selector computes anew.
 */
export const createEntityAdapter = <T>({
  selectId = (entity) => (entity as { id: EntityId }).id,
  sortComparer = false,
}: Partial<EntityAdapterOptions<T>> = {}) => {
  const options = { selectId, sortComparer };
  type Edit = (change: CollectionChange<T>) => void;
  const edit = <S extends EntityCollection<T>>(state: S, apply: Edit): S => {
    const change = new CollectionChange<T>(state, options);
    apply(change);
    return change.applyTo(state);
  };

  const editEach = <S extends EntityCollection<T>, I>(
    items: readonly I[],
    state: S,
    apply: (change: CollectionChange<T>, item: I) => void,
  ) =>
    edit(state, (change) => {
      for (const item of items) apply(change, item);
    });

  const selectIds = (state: EntityCollection<T>) => state.ids;
  const selectEntities = (state: EntityCollection<T>) => state.entities;
  const selectors = {
    selectIds,
    selectEntities,
    selectAll: createMemoSelector([selectIds, selectEntities], (ids, entities) => entitiesOf(entities, ids)),
    selectTotal: createMemoSelector([selectIds], (ids) => ids.length),
  };

  return {
    selectId: options.selectId,
    sortComparer: options.sortComparer,
    getInitialState: <E extends object = object>(extra?: E) =>
      ({ ids: [], entities: {}, ...extra }) as EntityCollection<T> & E,
    getSelectors: () => selectors,

    addOne: <S extends EntityCollection<T>>(entity: T, state: S) =>
      edit(state, (change) => change.add(entity)),
    addMany: <S extends EntityCollection<T>>(entities: readonly T[], state: S) =>
      editEach(entities, state, (change, entity) => change.add(entity)),
    setOne: <S extends EntityCollection<T>>(entity: T, state: S) =>
      edit(state, (change) => change.set(entity)),
    setMany: <S extends EntityCollection<T>>(entities: readonly T[], state: S) =>
      editEach(entities, state, (change, entity) => change.set(entity)),
    setAll: <S extends EntityCollection<T>>(entities: readonly T[], state: S) =>
      edit(state, (change) => {
        change.clear();
        for (const entity of entities) change.add(entity);
      }),
    removeOne: <S extends EntityCollection<T>>(id: EntityId, state: S) =>
      edit(state, (change) => change.remove([id])),
    removeMany: <S extends EntityCollection<T>>(
      idsOrTest: readonly EntityId[] | ((entity: T) => boolean),
      state: S,
    ) => edit(state, (change) => change.remove(chosenIds(state, idsOrTest))),
    removeAll: <S extends EntityCollection<T>>(state: S) => edit(state, (change) => change.clear()),
    updateOne: <S extends EntityCollection<T>>(update: EntityUpdate<T>, state: S) =>
      edit(state, (change) => change.update(update)),
    updateMany: <S extends EntityCollection<T>>(updates: readonly EntityUpdate<T>[], state: S) =>
      editEach(mergeUpdates(updates), state, (change, update) => change.update(update)),
    upsertOne: <S extends EntityCollection<T>>(entity: T, state: S) =>
      edit(state, (change) => change.upsert(entity)),
    upsertMany: <S extends EntityCollection<T>>(entities: readonly T[], state: S) =>
      editEach(entities, state, (change, entity) => change.upsert(entity)),
  };
};

export type EntityAdapter<T> = ReturnType<typeof createEntityAdapter<T>>;
