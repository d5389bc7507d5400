import { ApiError, isDeniedApiError, isNotFound } from '@/api/http/ApiError';
import type { PublishRejectionReason } from '@/shared/records/publishRejectionReason';
import type { StoreAction } from '@/store/core/actions';
import { organizationEntityActions, workspaceEndActions } from '@/store/core/contextActions';
import { type EntityAdapter, type EntityState, entityOf } from '@/store/core/entityAdapter';
import { createEntityReducer } from '@/store/core/reducers';
import { rejectionReasonsActions, type SpaceReadRestart } from './actions';

/** How the reading of one space's reasons stands. */
type SpaceRead = {
  loaded: boolean;
  loading: boolean;
  request?: StoreAction;
  error?: ApiError;
  restart?: SpaceReadRestart;
};

export type RejectionReasonsState = EntityState<PublishRejectionReason> & {
  organizationId?: string;
  /** By space id; a space that is missing was not read yet. */
  spaces?: Record<string, SpaceRead>;
  /** The reasons that are being created or deleted. */
  mutations?: StoreAction[];
};

const { createItem, deleteItem, fetchSpaceItems, removeAll } = rejectionReasonsActions;

export const SPACE_MISMATCH = 'Rejection reasons do not match the requested space.';

export const spaceReadOf = (
  state: Pick<RejectionReasonsState, 'spaces'> | undefined,
  spaceId: string | undefined,
) => entityOf(state?.spaces, spaceId);

/** Whether the slice still waits for this read. */
export const isAwaitedRead = (state: RejectionReasonsState, start: StoreAction<{ spaceId: string }>) =>
  spaceReadOf(state, start.payload.spaceId)?.request === start;

export const currentMutation = ({ mutations }: RejectionReasonsState, start: StoreAction) =>
  mutations?.includes(start) ?? false;

const setSpace = (state: RejectionReasonsState, spaceId: string, read: SpaceRead): RejectionReasonsState => ({
  ...state,
  spaces: { ...state.spaces, [spaceId]: read },
});

const finishMutation = (state: RejectionReasonsState, start: StoreAction): RejectionReasonsState => ({
  ...state,
  mutations: state.mutations?.filter((other) => other !== start),
});

/** A change here is newer than what a running read will bring; a first read starts again. */
const retireRead = (state: RejectionReasonsState, spaceId: string, action: StoreAction) => {
  const read = spaceReadOf(state, spaceId);
  if (!read?.request) return state;
  const { loaded } = read;
  return setSpace(state, spaceId, {
    loaded,
    loading: false,
    ...(!loaded && { restart: { action, spaceId } }),
  });
};

export const createRejectionReasonsReducer = (
  initialState: RejectionReasonsState,
  adapter: EntityAdapter<PublishRejectionReason>,
) => {
  const reset = (organizationId?: string): RejectionReasonsState => ({
    ...initialState,
    organizationId,
    spaces: {},
    mutations: [],
  });

  const failRead = (state: RejectionReasonsState, spaceId: string, error: ApiError) => {
    const isGone = isDeniedApiError(error);
    const loaded = !isGone && (spaceReadOf(state, spaceId)?.loaded ?? false);
    const next = setSpace(state, spaceId, { loaded, loading: false, error });
    return isGone ? adapter.removeMany((reason) => reason.spaceId === spaceId, next) : next;
  };

  return createEntityReducer(initialState, adapter, rejectionReasonsActions)
    .handleAction(fetchSpaceItems, (state, action) => {
      const { organizationId, spaceId } = action.payload;
      const read = spaceReadOf(state, spaceId);
      const isOutdated = action.meta?.restart && action.meta.restart !== read?.restart;
      const isForeign = state.organizationId && state.organizationId !== organizationId;
      if (isOutdated || isForeign || read?.loading || (read?.loaded && !action.meta?.refetch)) return state;
      return {
        ...setSpace(state, spaceId, { loaded: read?.loaded ?? false, loading: true, request: action }),
        organizationId: state.organizationId || organizationId,
      };
    })
    .handleAnswer(fetchSpaceItems.success, (state, { payload: reasons, meta }) => {
      if (!isAwaitedRead(state, meta)) return state;
      const { spaceId } = meta.payload;
      if (reasons.some((reason) => reason.spaceId !== spaceId)) {
        return failRead(state, spaceId, new ApiError(new Error(SPACE_MISMATCH)));
      }
      const listed = new Set(reasons.map(({ id }) => id));
      const isGone = (reason: PublishRejectionReason) => reason.spaceId === spaceId && !listed.has(reason.id);
      const next = setSpace(state, spaceId, { loaded: true, loading: false });
      return adapter.upsertMany(reasons, adapter.removeMany(isGone, next));
    })
    .handleAnswer(fetchSpaceItems.fail, (state, { payload: error, meta }) =>
      isAwaitedRead(state, meta) ? failRead(state, meta.payload.spaceId, error) : state,
    )
    .handleAction([createItem, deleteItem], (state, action: StoreAction) => ({
      ...state,
      mutations: [...(state.mutations ?? []), action],
    }))
    .handleAction(createItem.success, (state, action) => {
      const { payload: reason, meta } = action;
      if (!currentMutation(state, meta)) return state;
      const next = finishMutation(state, meta);
      const { spaceId } = meta.payload;
      return reason.spaceId === spaceId ? adapter.upsertOne(reason, retireRead(next, spaceId, action)) : next;
    })
    .handleAction(createItem.fail, (state, { meta }) =>
      currentMutation(state, meta) ? finishMutation(state, meta) : state,
    )
    .handleAction(deleteItem.success, (state, action) => {
      const { payload: id, meta } = action;
      if (!currentMutation(state, meta)) return state;
      return adapter.removeOne(id, retireRead(finishMutation(state, meta), meta.payload.spaceId, action));
    })
    .handleAction(deleteItem.fail, (state, { payload: error, meta }) => {
      if (!currentMutation(state, meta)) return state;
      const next = finishMutation(state, meta);
      return isNotFound(error) ? adapter.removeOne(meta.payload.id, next) : next;
    })
    .handleAction(organizationEntityActions.setCurrentItemId, (state, { payload: { id } }) =>
      id === state.organizationId ? state : reset(id),
    )
    .handleAction([...workspaceEndActions, removeAll], () => reset());
};
