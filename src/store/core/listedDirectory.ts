import type { EntityActions, EntityId } from './actions';
import { chosenIds, type EntityAdapter, type EntityState, entitiesOf, entityOf } from './entityAdapter';
import { type OwnedDirectory, ownedDirectory } from './ownedDirectory';
import type { SliceReducer } from './reducers';
import { BaseEntitySelectors, type RootSelector } from './selectors';

interface Listed {
  id: EntityId;
  organizationId?: EntityId;
}

/** A directory that keeps the order of its list. Records that were read one by one are held beside it. */
export type ListedDirectory<T extends Listed> = EntityState<T> &
  OwnedDirectory & {
    /** What lists show, in this order. */
    directoryIds: EntityId[];
  };

const idsOf = (records: readonly Listed[]) => [...new Set(records.map(({ id }) => id))];

const { end, forgetItems } = ownedDirectory;

/** At the start, whatever the slice was given is listed. */
const listedIds = ({ directoryIds, ids }: EntityState<unknown> & { directoryIds?: EntityId[] }) =>
  directoryIds ?? ids;

/** Steps of such a slice's reducer, beside those of `ownedDirectory`. */
export const listedDirectory = <T extends Listed, S extends ListedDirectory<T>>(
  adapter: EntityAdapter<T>,
) => {
  const drop = (state: S, ids: readonly EntityId[]): S => {
    const dropped = new Set(ids);
    return {
      ...adapter.removeMany(ids, forgetItems(state, ids)),
      directoryIds: listedIds(state).filter((id) => !dropped.has(id)),
    };
  };

  /** For a record that was made or changed here. */
  const list = (state: S, id: EntityId): S => ({
    ...forgetItems(end(state), [id]),
    directoryIds: [...new Set([...listedIds(state), id])],
  });

  return {
    drop,
    list,

    /** What the old list had and the new one lacks is gone. */
    replace: (state: S, records: readonly T[], dropGone = drop): S => {
      const directoryIds = idsOf(records);
      const listed = new Set(directoryIds);
      const gone = listedIds(state).filter((id) => !listed.has(id));
      return {
        ...adapter.upsertMany(records, dropGone(end(state), gone)),
        directoryIds,
        loaded: true,
        collectionError: undefined,
      };
    },

    /** The entity actions: what they bring is newer than what a running read of the list will. */
    handleChanges: (reducer: SliceReducer<S>, actions: EntityActions<T>, dropOnes = drop) =>
      reducer
        .handleAction(actions.removeOne, (state, { payload }) => dropOnes(end(state), [payload.id]))
        .handleAction(actions.removeMany, (state, { payload }) =>
          dropOnes(end(state), chosenIds(state, payload)),
        )
        .handleAction(actions.addOne, (state, { payload: { entity } }) =>
          state.organizationId && entity.organizationId !== state.organizationId
            ? state
            : adapter.addOne(entity, list(state, entity.id)),
        )
        .handleAction(actions.updateOne, (state, { payload }) =>
          entityOf(state.entities, payload.id)
            ? adapter.updateOne(payload, forgetItems(end(state), [payload.id]))
            : state,
        )
        .handleAction(actions.setAll, (state, { payload }) => ({
          ...adapter.setAll(payload, end(state)),
          directoryIds: idsOf(payload),
          requests: {},
        })),
  };
};

/** `org` holds the whole list; the slices narrow `all` to the current space. */
export class ListedDirectorySelectors<
  T extends Listed,
  S extends EntityState<T> & OwnedDirectory,
> extends BaseEntitySelectors<T, S> {
  readonly org: RootSelector<T[]>;

  /** `listed`: where the slice keeps the order of its list. */
  constructor(state: RootSelector<S>, listed: (own: S) => EntityId[] | undefined = listedIds) {
    super(state);
    const ids = this.cs([state], (own) => own && (listed(own) ?? own.ids));
    this.org = this.cs([ids, this.entities], (listed, entities) =>
      this.emptyCheck(entitiesOf(entities, listed ?? [])),
    );
  }

  loadingById(id: EntityId) {
    return this.cs([this.state], (state) => entityOf(state?.requests, id)?.loading ?? false);
  }

  errorById(id: EntityId) {
    return this.cs([this.state], (state) => entityOf(state?.requests, id)?.error);
  }
}
