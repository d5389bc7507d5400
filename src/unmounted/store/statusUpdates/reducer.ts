import type { StatusUpdate } from '@/shared/records/report';
import type { StoreAction } from '@/store/core/actions';
import { spaceEndActions } from '@/store/core/contextActions';
import type { EntityAdapter, EntityState } from '@/store/core/entityAdapter';
import { createEntityReducer } from '@/store/core/reducers';
import { statusUpdatesActions } from './actions';

export type StatusUpdatesState = EntityState<StatusUpdate>;

const {
  createReaction,
  createStatusUpdate,
  deleteReaction,
  deleteStatusUpdate,
  fetchItem,
  updateStatusUpdate,
} = statusUpdatesActions;

type ReactionAnswer = StoreAction<unknown[], StoreAction<{ statusUpdateId: string }>>;

export const createStatusUpdatesReducer = (
  initialState: StatusUpdatesState,
  adapter: EntityAdapter<StatusUpdate>,
) =>
  createEntityReducer(initialState, adapter, statusUpdatesActions)
    .handleAction(
      [fetchItem.success, createStatusUpdate.success, updateStatusUpdate.success],
      (state, { payload }: StoreAction<StatusUpdate>) => adapter.upsertOne(payload, state),
    )
    .handleAction(deleteStatusUpdate.success, (state, { payload: { statusUpdateId } }) =>
      adapter.removeOne(statusUpdateId, state),
    )
    .handleAnswer(
      [createReaction.success, deleteReaction.success],
      (state, { payload: reactions, meta }: ReactionAnswer) =>
        adapter.updateOne({ id: meta.payload.statusUpdateId, changes: { reactions } }, state),
    )
    .handleAction(spaceEndActions, () => initialState);
