/*
 * Keeps, per message above, the ids of the messages under it and whether that list counts as read.
 * A successful read puts in a whole relation and new messages extend one that exists. Choosing a
 * space turns loaded off but leaves the ids, so the old list can be shown until the fetchItems
 * epic has read it again.
 */
import { spaceEntityActions } from '@/store/core/contextActions';
import { type EntityAdapter, type EntityState, entityOf } from '@/store/core/entityAdapter';
import { createEntityReducer } from '@/store/core/reducers';
import { dropWithOrganization, type SpacelessState } from '@/store/core/spacelessReads';
import { type PostMessageRelation, postMessagesActions } from './actions';

export type PostMessagesState = EntityState<PostMessageRelation> & SpacelessState;

const { addNewMessages, fetchItems } = postMessagesActions;

export const createPostMessagesReducer = (
  initialState: PostMessagesState,
  adapter: EntityAdapter<PostMessageRelation>,
) =>
  dropWithOrganization(
    createEntityReducer(initialState, adapter, postMessagesActions)
      .handleAction(fetchItems.success, (state, { payload }) => adapter.setOne(payload, state))
      .handleAction(addNewMessages, (state, { payload: { id, messages } }) => {
        const relation = entityOf(state.entities, id);
        // A relation made here would hold just the newcomers, not the list. Those that arrive
        // during a first read are added to its answer by the fetchItems epic.
        if (!relation) return state;
        const messageIds = [...relation.messageIds, ...messages.map((message) => message.id)];
        return adapter.updateOne({ id, changes: { messageIds } }, state);
      })
      // Another space may show other messages of the same post.
      .handleAction(spaceEntityActions.setCurrentItemId, (state) =>
        adapter.updateMany(
          state.ids.map((id) => ({ id, changes: { loaded: false } })),
          state,
        ),
      ),
    initialState,
  );
