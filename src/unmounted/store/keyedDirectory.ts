import type { ApiError } from '@/api/http/ApiError';
import type { ActionCreator, EntityId } from '@/store/core/actions';
import { organizationEntityActions, workspaceEndActions } from '@/store/core/contextActions';
import { type EntityState, entityOf } from '@/store/core/entityAdapter';
import type { KeyedRequests } from '@/store/core/keyedRequests';
import type { SliceReducer } from '@/store/core/reducers';
import { BaseEntitySelectors } from '@/store/core/selectors';

/** What a slice adds that keeps all records of one organization, and knows its running requests by key. */
export interface KeyedDirectory extends KeyedRequests {
  /** Whose records these are. */
  organizationId?: EntityId;
  /** The order of the list. Records that were read one by one are held beside it. */
  directoryIds?: EntityId[];
  /** Why the last read of a single record failed. */
  itemErrors?: Record<EntityId, ApiError | undefined>;
}

export const LIST_KEY = 'list';
export const itemKey = (id: EntityId) => `item:${id}`;

export const isOfAnotherOrganization = (state: KeyedDirectory, organizationId: EntityId | undefined) =>
  !!state.organizationId && state.organizationId !== organizationId;

/** Empties the slice, and lets go of whatever still runs for it. */
export const resetDirectory = <S extends KeyedDirectory>(
  state: S,
  initialState: S,
  organizationId?: EntityId,
): S => ({
  ...initialState,
  organizationId,
  revision: (state.revision ?? 0) + 1,
  requests: {},
  directoryIds: [],
  itemErrors: {},
});

export const withItemError = <S extends KeyedDirectory>(state: S, id: EntityId, error?: ApiError): S => ({
  ...state,
  itemErrors: { ...state.itemErrors, [id]: error },
});

/** Another organization, the end of all, or the slice's own `removeAll` begins it anew. */
export const handleDirectoryEnds = <S extends KeyedDirectory>(
  reducer: SliceReducer<S>,
  removeAll: ActionCreator,
  initialState: S,
): SliceReducer<S> =>
  reducer
    .handleAction(organizationEntityActions.setCurrentItemId, (state, { payload: { id } }) =>
      id === state.organizationId ? state : resetDirectory(state, initialState, id),
    )
    .handleAction([...workspaceEndActions, removeAll], (state) => resetDirectory(state, initialState));

export class KeyedDirectorySelectors<
  T,
  S extends EntityState<T> & KeyedDirectory,
> extends BaseEntitySelectors<T, S> {
  loadingById(id: EntityId) {
    return this.cs([this.state], (state) => entityOf(state?.requests, itemKey(id)) !== undefined);
  }

  errorById(id: EntityId) {
    return this.cs([this.state], (state) => entityOf(state?.itemErrors, id));
  }
}
