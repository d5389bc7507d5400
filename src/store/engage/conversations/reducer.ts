import type { StoredConversation } from '@/shared/records/conversation';
import { spaceEntityActions } from '@/store/core/contextActions';
import { type EntityAdapter, type EntityState, entityOf, isHeld } from '@/store/core/entityAdapter';
import { createEntityReducer } from '@/store/core/reducers';
import { dropWithOrganization, handleIdReads, type SpacelessState } from '@/store/core/spacelessReads';
import { conversationsActions } from './actions';
import { completeConversation, conversationReadKey } from './conversationsUtils';

export type ConversationsState = EntityState<StoredConversation> & SpacelessState;

const { fetchItem, simplePatch, updateCustomProperty, upsertMany, upsertOne } = conversationsActions;

/** Whether the store holds a later state of the conversation: answers can overtake each other. */
export const isOutdated = (
  entities: ConversationsState['entities'],
  { id, isRead, updatedAt }: Pick<StoredConversation, 'id' | 'isRead' | 'updatedAt'>,
): boolean => {
  const held = entityOf(entities, id);
  if (!held?.updatedAt || !updatedAt) return false;
  // Reading moves no time; only what moves it makes a conversation unread again.
  if (held.updatedAt === updatedAt) return held.isRead === true && isRead === false;
  return Date.parse(updatedAt) < Date.parse(held.updatedAt);
};

export const createConversationsReducer = (
  initialState: ConversationsState,
  adapter: EntityAdapter<StoredConversation>,
) => {
  const store = (state: ConversationsState, conversations: readonly StoredConversation[]) =>
    adapter.upsertMany(
      conversations.filter(
        (conversation) => !isOutdated(state.entities, conversation) && !isHeld(state.entities, conversation),
      ),
      state,
    );

  const reducer = handleIdReads(createEntityReducer(initialState, adapter, conversationsActions), fetchItem, {
    idOf: ({ payload }) => payload.id,
    keyOf: ({ payload }) => conversationReadKey(payload),
    isRestart: ({ meta }) => meta?.restart,
    store: (state, conversation: StoredConversation) => store(state, [completeConversation(conversation)]),
    remove: (state, id) => ({
      ...adapter.removeOne(id, state),
      currentItemId: state.currentItemId === id ? undefined : state.currentItemId,
    }),
  })
    .handleAction(upsertOne, (state, { payload }) => store(state, [payload.entity]))
    .handleAction(upsertMany, (state, { payload }) => store(state, payload))
    .handleAction([simplePatch.success, updateCustomProperty.success], (state, { payload }) =>
      isOutdated(state.entities, payload)
        ? state
        : adapter.updateOne({ id: payload.id, changes: completeConversation(payload) }, state),
    )
    .handleAction(spaceEntityActions.setCurrentItemId, (state) =>
      state.currentItemId === undefined ? state : { ...state, currentItemId: undefined },
    );
  return dropWithOrganization(reducer, initialState);
};
