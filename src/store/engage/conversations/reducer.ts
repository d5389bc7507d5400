import type { StoredConversation } from '@/shared/records/conversation';
import { organizationEntityActions, spaceEntityActions } from '@/store/core/contextActions';
import { type EntityAdapter, type EntityState, entityOf } from '@/store/core/entityAdapter';
import { createEntityReducer } from '@/store/core/reducers';
import {
  isUnavailableApiError,
  type SpacelessState,
  spacelessIdReads,
  spacelessLifetimeEndActions,
} from '@/store/core/spacelessReads';
import { conversationsActions } from './actions';
import { conversationReadKey } from './conversationsUtils';

export type ConversationsState = EntityState<StoredConversation> & SpacelessState;

const {
  fetchItem,
  fetchItemFail,
  fetchItemSuccess,
  simplePatchSuccess,
  updateCustomPropertySuccess,
  upsertMany,
  upsertOne,
} = conversationsActions;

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

// A single record is complete: without an assignee, nobody is assigned any more.
const complete = (conversation: StoredConversation): StoredConversation => ({
  ...conversation,
  assignedTo: conversation.assignedTo ?? null,
});

export const createConversationsReducer = (
  initialState: ConversationsState,
  adapter: EntityAdapter<StoredConversation>,
) => {
  const store = (state: ConversationsState, conversations: readonly StoredConversation[]) =>
    adapter.upsertMany(
      conversations.filter((conversation) => !isOutdated(state.entities, conversation)),
      state,
    );
  const remove = (state: ConversationsState, id: string): ConversationsState => ({
    ...adapter.removeOne(id, state),
    currentItemId: state.currentItemId === id ? undefined : state.currentItemId,
  });
  const { accepts, dismiss, finish, reset, setOrganization, start } = spacelessIdReads;

  return createEntityReducer(initialState, adapter, conversationsActions)
    .handleAction(upsertOne, (state, { payload }) => store(state, [payload.entity]))
    .handleAction(upsertMany, (state, { payload }) => store(state, payload))
    .handleAction(fetchItem, (state, action) =>
      start(state, action.payload.id, action, conversationReadKey(action.payload), action.meta?.restart),
    )
    .handleAction(fetchItemSuccess, (state, { payload, meta }) => {
      const { id } = meta.payload;
      const finished = finish(state, id, meta);
      return accepts(state, id, meta) && payload.id === id
        ? store(finished, [complete(payload)])
        : dismiss(finished, id, meta);
    })
    .handleAction(fetchItemFail, (state, { payload, meta }) => {
      const { id } = meta.payload;
      if (!accepts(state, id, meta)) return dismiss(state, id, meta);
      const finished = finish(state, id, meta, payload);
      return isUnavailableApiError(payload) ? remove(finished, id) : finished;
    })
    .handleAction([simplePatchSuccess, updateCustomPropertySuccess], (state, { payload }) =>
      isOutdated(state.entities, payload)
        ? state
        : adapter.updateOne({ id: payload.id, changes: complete(payload) }, state),
    )
    .handleAction(spaceEntityActions.setCurrentItemId, (state) =>
      state.currentItemId === undefined ? state : { ...state, currentItemId: undefined },
    )
    .handleAction(organizationEntityActions.setCurrentItemId, (state, { payload }) =>
      setOrganization(state, initialState, payload.id),
    )
    .handleAction(spacelessLifetimeEndActions, (state) => reset(state, initialState));
};
