import type { AssociatedMessage } from '@/shared/records/message';
import { type EntityAdapter, type EntityState, isHeld } from '@/store/core/entityAdapter';
import { createEntityReducer } from '@/store/core/reducers';
import { dropWithOrganization, handleIdReads, type SpacelessState } from '@/store/core/spacelessReads';
import { conversationsActions } from '../conversations/actions';
import { associatedMessagesActions } from './actions';
import { createPendingActivitySteps, keepPendingActivity, type PendingActivities } from './pendingActivity';

export type AssociatedMessagesState = EntityState<AssociatedMessage> & SpacelessState & PendingActivities;

const {
  executeMacroActions,
  fetchItem,
  likeItem,
  toggleItemExpanded,
  updateItem,
  updateSentiment,
  upsertMany,
  upsertOne,
} = associatedMessagesActions;

export const createAssociatedMessagesReducer = (
  initialState: AssociatedMessagesState,
  adapter: EntityAdapter<AssociatedMessage>,
) => {
  const store = (state: AssociatedMessagesState, messages: readonly AssociatedMessage[]) =>
    adapter.upsertMany(
      messages
        .map((message) => keepPendingActivity(state, message))
        .filter((message) => !isHeld(state.entities, message)),
      state,
    );
  const activity = createPendingActivitySteps(adapter);

  const reducer = handleIdReads(
    createEntityReducer(initialState, adapter, associatedMessagesActions),
    fetchItem,
    {
      idOf: ({ payload }) => payload,
      // Each read starts anew: it follows a change that a running one may have missed.
      isRestart: () => true,
      store: (state, message: AssociatedMessage) => store(state, [message]),
    },
  )
    .handleAction(upsertOne, (state, { payload }) => store(state, [payload.entity]))
    .handleAction(upsertMany, (state, { payload }) => store(state, payload))
    .handleAction(
      [updateSentiment.success, updateItem.success, executeMacroActions.success],
      (state, { payload }) => store(state, [payload]),
    )
    .handleAction(conversationsActions.sendReply.success, (state, { payload }) =>
      store(state, payload.newMessages),
    )
    .handleAction(toggleItemExpanded, (state, { payload }) =>
      adapter.updateOne({ id: payload, changes: { expanded: true } }, state),
    )
    .handleAction(likeItem, (state, { payload }) => activity.start(state, payload.message, payload.data))
    .handleAction(likeItem.success, (state, { payload }) => activity.confirm(state, payload))
    .handleAction(likeItem.fail, (state, { payload }) => activity.takeBack(state, payload.message));
  return dropWithOrganization(reducer, initialState);
};
