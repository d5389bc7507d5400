import { spaceEndActions } from '@/store/core/contextActions';
import type { EntityAdapter, EntityState } from '@/store/core/entityAdapter';
import { createEntityReducer } from '@/store/core/reducers';
import { type ContactConversationList, contactConversationsActions } from './actions';

export type ContactConversationsState = EntityState<ContactConversationList>;

export const createContactConversationsReducer = (
  initialState: ContactConversationsState,
  adapter: EntityAdapter<ContactConversationList>,
) =>
  createEntityReducer(initialState, adapter, contactConversationsActions)
    .handleAction(contactConversationsActions.fetchItem.success, (state, { payload }) =>
      adapter.upsertOne(payload, state),
    )
    .handleAction(spaceEndActions, () => ({ ...initialState }));
