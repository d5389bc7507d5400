import type { EntityId } from './actions';
import { createEntityLister, type EntityMap, type EntityState, entitiesOf, entityOf } from './entityAdapter';
import { createMemoSelector } from './memoSelector';
import type { RootState } from './rootState';

export type RootSelector<T> = (state: RootState) => T;

const NO_ENTITIES: EntityMap<never> = Object.freeze({});

export const createEmptyItemsArray = <T = never>(): T[] => [];

/** States that the result is never absent; changes nothing else. */
export const createNonNullableSelector = <T>(selector: RootSelector<T>) =>
  createMemoSelector([selector], (value) => value as NonNullable<T>);

/** What is read of one slice. Subclasses build their members with `cs` over the inherited ones. */
export class BaseSelectors<S> {
  readonly cs = createMemoSelector.withTypes<RootState>();
  readonly parentState: RootSelector<RootState> = (state) => state;

  constructor(readonly state: RootSelector<S>) {}
}

/**
 * `T` is the record as it is handed out, `S` the state of the slice. To hand out records joined with other
 * slices, pass the joined map to the constructor: redeclaring an inherited member would reset it.
 * Methods make a new selector at each call: hold on to it where it is used repeatedly.
 */
export class BaseEntitySelectors<
  T,
  // biome-ignore lint/suspicious/noExplicitAny: a slice may keep its records in another shape than it shows
  S extends EntityState<any> = EntityState<T>,
> extends BaseSelectors<S> {
  readonly EMPTY_ARRAY = createEmptyItemsArray<T>();

  entities: RootSelector<EntityMap<T>>;
  readonly ids: RootSelector<EntityId[]>;
  all: RootSelector<T[]>;
  length: RootSelector<number>;
  readonly total: RootSelector<number>;
  empty: RootSelector<boolean>;
  readonly currentItemId: RootSelector<EntityId | undefined>;
  currentItem: RootSelector<T | undefined>;
  readonly first: RootSelector<T | undefined>;
  readonly last: RootSelector<T | undefined>;
  stateLoading: RootSelector<boolean>;
  stateLoaded: RootSelector<boolean>;

  constructor(state: RootSelector<S>, entities?: RootSelector<EntityMap<T>>) {
    super(state);
    const { cs } = this;
    const slice = state as RootSelector<S | undefined>;
    const noIds = createEmptyItemsArray<EntityId>();
    this.entities = entities ?? cs([slice], (own): EntityMap<T> => own?.entities ?? NO_ENTITIES);
    this.ids = cs([slice], (own) => own?.ids ?? noIds);
    const list = createEntityLister<T>();
    this.all = cs([this.ids, this.entities], (ids, map) => this.emptyCheck(list(ids, map)));
    this.length = cs([this.ids], (ids) => ids.length);
    this.total = this.length;
    this.empty = cs([this.length], (length) => length === 0);
    this.currentItemId = cs([slice], (own) => own?.currentItemId);
    this.currentItem = cs([this.entities, this.currentItemId], (map, id) =>
      id ? entityOf(map, id) : undefined,
    );
    this.first = cs([this.ids, this.entities], (ids, map) => entityOf(map, ids[0]));
    this.last = cs([this.ids, this.entities], (ids, map) => entityOf(map, ids[ids.length - 1]));
    this.stateLoading = cs([slice], (own) => own?.loading ?? false);
    this.stateLoaded = cs([slice], (own) => own?.loaded ?? false);
  }

  /** Gives every empty result as one and the same list. */
  readonly emptyCheck = (items: T[]): T[] => (items.length > 0 ? items : this.EMPTY_ARRAY);

  itemById(id: EntityId | undefined | null) {
    return this.cs([this.entities], (entities) => entityOf(entities, id));
  }

  itemsByIds(ids: readonly EntityId[]) {
    return this.cs([this.entities], (entities) => this.emptyCheck(entitiesOf(entities, ids)));
  }

  loadedById(id: EntityId | undefined | null) {
    return this.cs([this.itemById(id)], (item) => item !== undefined);
  }

  itemsByMap(test: (item: T) => boolean) {
    return this.cs([this.all], (items) => this.emptyCheck(items.filter((item) => test(item))));
  }

  itemAt(position: number) {
    return this.cs([this.ids, this.entities], (ids, entities) => entityOf(entities, ids[position]));
  }

  /** The id before it; the last one for the first. */
  prevItemId(id: EntityId | undefined) {
    return this.cs([this.ids], (ids) => neighbour(ids, id, -1));
  }

  prevItem(id: EntityId | undefined) {
    return this.cs([this.prevItemId(id), this.entities], (prevId, entities) => entityOf(entities, prevId));
  }

  /** The id after it; the first one for the last. */
  nextItemId(id: EntityId | undefined) {
    return this.cs([this.ids], (ids) => neighbour(ids, id, 1));
  }

  nextItem(id: EntityId | undefined) {
    return this.cs([this.nextItemId(id), this.entities], (nextId, entities) => entityOf(entities, nextId));
  }
}

const neighbour = (ids: readonly EntityId[], id: EntityId | undefined, step: 1 | -1) => {
  const position = ids.indexOf(id as EntityId);
  return position < 0 || ids.length === 1 ? undefined : ids[(position + step + ids.length) % ids.length];
};

export interface SpaceBound {
  /** null: every space; a list: those spaces. Only when it is absent, `spaceId` counts. */
  spaceIds?: EntityId[] | null;
  spaceId?: EntityId | null;
}

const isVisibleInSpace = ({ spaceIds, spaceId }: SpaceBound, currentSpaceId: EntityId | undefined) => {
  if (spaceIds === null) return true;
  if (spaceIds !== undefined) return spaceIds.includes(currentSpaceId as EntityId);
  return spaceId != null && spaceId === currentSpaceId;
};

/**
 * Records of the whole organization that are shown space by space: `all` and `itemsByMap` hold those of the
 * current space, everything else counts the organization.
 */
export class SpacelessEntitySelectors<
  T extends SpaceBound,
  // biome-ignore lint/suspicious/noExplicitAny: a slice may keep its records in another shape than it shows
  S extends EntityState<any> = EntityState<T>,
> extends BaseEntitySelectors<T, S> {
  readonly org: RootSelector<T[]>;

  constructor(
    state: RootSelector<S>,
    spaces: { currentItemId: RootSelector<EntityId | undefined> },
    entities?: RootSelector<EntityMap<T>>,
  ) {
    super(state, entities);
    this.org = this.cs([this.ids, this.entities], createEntityLister<T>());
    this.all = this.cs([this.org, spaces.currentItemId], (items, spaceId) =>
      items.filter((item) => isVisibleInSpace(item, spaceId)),
    );
  }
}
