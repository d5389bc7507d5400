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
export const entityOf = <T>(entities: EntityMap<T>, id: EntityId | undefined | null): T | undefined =>
  id != null && Object.hasOwn(entities, id) ? entities[id] : undefined;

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

/** Gathers the changes of one operation; copies ids and entities only when they really change. */
class CollectionChange<T> {
  private ids: EntityId[];
  private entities: EntityMap<T>;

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
    if (this.entities === entities) {
      // Without a prototype, so that outside text such as "__proto__" is a key like any other. Going by the
      // ids takes half the time of a spread or `Object.assign`, or less.
      this.entities = Object.create(null);
      for (const id of this.before.ids) this.entities[id] = entities[id];
    }
    return this.entities;
  }

  clear() {
    if (this.ids.length === 0) return;
    this.ids = [];
    this.entities = Object.create(null);
  }

  add(entity: T) {
    const id = this.options.selectId(entity);
    if (Object.hasOwn(this.entities, id)) return;
    if (this.ids === this.before.ids) this.ids = [...this.ids];
    this.ids.push(id);
    this.ownEntities()[id] = entity;
  }

  set(entity: T) {
    const id = this.options.selectId(entity);
    if (!Object.hasOwn(this.entities, id)) return this.add(entity);
    if (this.entities[id] !== entity) this.ownEntities()[id] = entity;
  }

  update({ id, changes }: EntityUpdate<T>) {
    const stored = entityOf(this.entities, id);
    if (stored === undefined || !hasChanges(stored, changes)) return;
    const entity = { ...stored, ...changes };
    const newId = this.options.selectId(entity);
    const entities = this.ownEntities();
    if (String(newId) !== String(id)) {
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
    this.ids = this.ids.filter((id) => !present.has(String(id)));
    const entities = this.ownEntities();
    for (const id of present) delete entities[id];
  }

  applyTo<S extends EntityCollection<T>>(state: S): S {
    const { before, entities } = this;
    if (entities === before.entities) return state;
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
