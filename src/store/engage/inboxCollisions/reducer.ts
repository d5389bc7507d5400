import { spaceEndActions } from '@/store/core/contextActions';
import type { EntityAdapter, EntityState } from '@/store/core/entityAdapter';
import { createEntityReducer } from '@/store/core/reducers';
import { type InboxCollision, inboxCollisionsActions } from './actions';

export type InboxCollisionsState = EntityState<InboxCollision>;

const { addCollision, deactivateCollision, removeCollision } = inboxCollisionsActions;

const now = () => new Date().toISOString();

export const createInboxCollisionsReducer = (
  initialState: InboxCollisionsState,
  adapter: EntityAdapter<InboxCollision>,
) =>
  createEntityReducer(initialState, adapter, inboxCollisionsActions)
    .handleAction(addCollision, (state, { payload: { collisionType, conversationId, userId } }) =>
      adapter.upsertOne(
        { id: userId, conversationId, collisionType, active: true, lastUpdated: now() },
        state,
      ),
    )
    .handleAction(deactivateCollision, (state, { payload }) =>
      adapter.updateOne({ id: payload.userId, changes: { active: false, lastUpdated: now() } }, state),
    )
    .handleAction(removeCollision, (state, { payload }) => adapter.removeOne(payload, state))
    .handleAction(spaceEndActions, (state) => adapter.removeAll(state));
