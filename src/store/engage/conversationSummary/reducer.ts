import { spaceEndActions } from '@/store/core/contextActions';
import type { EntityAdapter, EntityState } from '@/store/core/entityAdapter';
import { createEntityReducer } from '@/store/core/reducers';
import { type ConversationSummaryEntity, conversationSummaryActions } from './actions';

export type ConversationSummaryState = EntityState<ConversationSummaryEntity>;

export const createConversationSummaryReducer = (
  initialState: ConversationSummaryState,
  adapter: EntityAdapter<ConversationSummaryEntity>,
) =>
  createEntityReducer(initialState, adapter, conversationSummaryActions)
    .handleAction(conversationSummaryActions.fetchItem.success, (state, { payload }) =>
      adapter.upsertOne(payload, state),
    )
    .handleAction(spaceEndActions, () => ({ ...initialState }));
