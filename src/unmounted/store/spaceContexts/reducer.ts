import { ApiError, isDeniedApiError } from '@/api/http/ApiError';
import type { EntityId, StoreAction } from '@/store/core/actions';
import { organizationEntityActions, sessionEndActions } from '@/store/core/contextActions';
import { entityOf } from '@/store/core/entityAdapter';
import { createReducer } from '@/store/core/reducers';
import { spacesActions } from '@/store/workspace/spaces/actions';
import { type SpaceContextData, spaceContextsActions } from './actions';

export interface SpaceContext extends Partial<SpaceContextData> {
  spaceId: EntityId;
  loading: boolean;
  /** Stays while it is read again. */
  loaded: boolean;
  /** The read whose answer is awaited. */
  request?: StoreAction;
  error?: ApiError;
  /** The member may not see the space. */
  denied?: boolean;
}

export interface SpaceContextsState {
  contexts: Record<EntityId, SpaceContext>;
  /** Whose spaces these are. */
  organizationId?: EntityId;
}

export const initialSpaceContextsState: SpaceContextsState = { contexts: {} };

const FOREIGN_MEMBERSHIP = 'Space membership does not match the requested space.';

const { evict, fetchContext, removeAll } = spaceContextsActions;

export const isAccessDenied = isDeniedApiError;

export const isAwaited = ({ contexts }: SpaceContextsState, action: StoreAction<{ spaceId: EntityId }>) =>
  entityOf(contexts, action.payload.spaceId)?.request === action;

const withContext = (state: SpaceContextsState, context: SpaceContext): SpaceContextsState => ({
  ...state,
  contexts: { ...state.contexts, [context.spaceId]: context },
});

const deny = (state: SpaceContextsState, spaceId: EntityId) =>
  withContext(state, { spaceId, loading: false, loaded: true, denied: true });

const fail = (state: SpaceContextsState, spaceId: EntityId, error: ApiError) => {
  if (isAccessDenied(error)) return deny(state, spaceId);
  const { request: _ended, ...context } = state.contexts[spaceId]!;
  return withContext(state, { ...context, loading: false, error });
};

export const createSpaceContextsReducer = (initialState: SpaceContextsState = initialSpaceContextsState) =>
  createReducer(initialState)
    .handleAction(fetchContext, (state, action) => {
      const { organizationId, spaceId, refetch } = action.payload;
      const context = entityOf(state.contexts, spaceId);
      const isOfAnother = state.organizationId !== undefined && state.organizationId !== organizationId;
      if (isOfAnother || context?.loading || (context?.loaded && !refetch)) return state;
      const { error: _cleared, ...held } = context ?? { loaded: false };
      return withContext({ ...state, organizationId }, { ...held, spaceId, loading: true, request: action });
    })
    .handleAnswer(fetchContext.success, (state, { payload, meta }) => {
      const { spaceId } = meta.payload;
      if (!isAwaited(state, meta)) return state;
      const { membership, profilePermissions, settings } = payload;
      if (membership?.spaceId !== spaceId) {
        return fail(state, spaceId, new ApiError(new Error(FOREIGN_MEMBERSHIP)));
      }
      const data = { membership, settings, profilePermissions };
      return withContext(state, { spaceId, ...data, loading: false, loaded: true });
    })
    .handleAnswer(fetchContext.fail, (state, { payload: error, meta }) =>
      isAwaited(state, meta) ? fail(state, meta.payload.spaceId, error) : state,
    )
    .handleAction(evict, (state, { payload: spaceId }) =>
      entityOf(state.contexts, spaceId) ? deny(state, spaceId) : state,
    )
    .handleAction(spacesActions.updateSettings.success, (state, { payload: settings, meta }) => {
      const context = entityOf(state.contexts, meta?.payload?.spaceId);
      return context?.settings ? withContext(state, { ...context, settings }) : state;
    })
    .handleAction(organizationEntityActions.setCurrentItemId, (state, { payload: { id } }) =>
      id === state.organizationId ? state : { ...initialState, organizationId: id },
    )
    .handleAction(
      [organizationEntityActions.removeAll, removeAll, ...Object.values(sessionEndActions)],
      () => initialState,
    );
