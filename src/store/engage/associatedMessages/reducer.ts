import type { AssociatedMessage } from '@/shared/records/message';
import { organizationEntityActions } from '@/store/core/contextActions';
import type { EntityAdapter, EntityState } from '@/store/core/entityAdapter';
import { createEntityReducer } from '@/store/core/reducers';
import {
  type SpacelessState,
  spacelessIdReads,
  spacelessLifetimeEndActions,
} from '@/store/core/spacelessReads';
import { conversationsActions } from '../conversations/actions';
import { associatedMessagesActions } from './actions';
import { createPendingActivitySteps, keepPendingActivity, type PendingActivities } from './pendingActivity';

export type AssociatedMessagesState = EntityState<AssociatedMessage> & SpacelessState & PendingActivities;

const {
  executeMacroActionsSuccess,
  fetchItem,
  fetchItemFail,
  fetchItemSuccess,
  likeItem,
  likeItemFail,
  likeItemSuccess,
  toggleItemExpanded,
  updateItemSuccess,
  updateSentimentSuccess,
  upsertMany,
  upsertOne,
} = associatedMessagesActions;

export const createAssociatedMessagesReducer = (
  initialState: AssociatedMessagesState,
  adapter: EntityAdapter<AssociatedMessage>,
) => {
  const store = (state: AssociatedMessagesState, messages: readonly AssociatedMessage[]) =>
    adapter.upsertMany(
      messages.map((message) => keepPendingActivity(state, message)),
      state,
    );
  const activity = createPendingActivitySteps(adapter);
  const { accepts, dismiss, finish, reset, setOrganization, start } = spacelessIdReads;

  return (
    createEntityReducer(initialState, adapter, associatedMessagesActions)
      .handleAction(upsertOne, (state, { payload }) => store(state, [payload.entity]))
      .handleAction(upsertMany, (state, { payload }) => store(state, payload))
      .handleAction(
        [updateSentimentSuccess, updateItemSuccess, executeMacroActionsSuccess],
        (state, { payload }) => store(state, [payload]),
      )
      .handleAction(conversationsActions.sendReplySuccess, (state, { payload }) =>
        store(state, payload.newMessages),
      )
      // Each read starts anew: it follows a change that a running one may have missed.
      .handleAction(fetchItem, (state, action) => start(state, action.payload, action, action.payload, true))
      .handleAction(fetchItemSuccess, (state, { payload, meta }) =>
        accepts(state, meta.payload, meta)
          ? store(finish(state, meta.payload, meta), [payload])
          : dismiss(state, meta.payload, meta),
      )
      .handleAction(fetchItemFail, (state, { payload, meta }) =>
        accepts(state, meta.payload, meta)
          ? finish(state, meta.payload, meta, payload)
          : dismiss(state, meta.payload, meta),
      )
      .handleAction(toggleItemExpanded, (state, { payload }) =>
        adapter.updateOne({ id: payload, changes: { expanded: true } }, state),
      )
      .handleAction(likeItem, (state, { payload }) => activity.start(state, payload.message, payload.data))
      .handleAction(likeItemSuccess, (state, { payload }) => activity.confirm(state, payload))
      .handleAction(likeItemFail, (state, { payload }) => activity.takeBack(state, payload.message))
      .handleAction(organizationEntityActions.setCurrentItemId, (state, { payload }) =>
        setOrganization(state, initialState, payload.id),
      )
      .handleAction(spacelessLifetimeEndActions, (state) => reset(state, initialState))
  );
};
