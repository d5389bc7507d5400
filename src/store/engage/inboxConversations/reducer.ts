import type { InboxConversationsQuery, StoredConversation } from '@/shared/records/conversation';
import { isDeepEqual } from '@/shared/utils/isDeepEqual';
import type { Paging } from '@/shared/utils/paging';
import { sessionEndActions, spaceEndActions } from '@/store/core/contextActions';
import { type EntityAdapter, type EntityState, entitiesOf, entityOf } from '@/store/core/entityAdapter';
import { createEntityReducer } from '@/store/core/reducers';
import { conversationsActions } from '../conversations/actions';
import { isOutdated } from '../conversations/reducer';
import { navFoldersActions } from '../navFolders/actions';
import { type InboxPage, inboxConversationsActions } from './actions';
import { fullOrder, isAnswered, putBack, type StateChange, type StateChanges } from './leavingRows';

export interface InboxConversationsState extends EntityState<StoredConversation> {
  query: InboxConversationsQuery;
  /** `after` leads to the next page, `before` to what is newer than the newest row seen. */
  paging?: Paging;
  currentQueryCount: number;
  loadedOnce: boolean;
  /** The first page was refused, and none has come since. */
  isRefused?: boolean;
  /** Rows that came while the member was reading, and wait until they are asked for. */
  pendingIds: Record<string, true>;
  selectedConvIds: string[];
  stateChanges?: StateChanges;
  /** The folder that the list shows, once one was chosen. */
  folderId?: string;
}

const {
  clear,
  clearPendingIds,
  fetchItems,
  sync,
  syncCancel,
  updatePaging,
  updateQuery,
  updateSelectedConvIds,
} = inboxConversationsActions;
const { fetchItem, simplePatch, updateOne } = conversationsActions;

const QUERY_FIELDS = ['state', 'sortDir', 'sortBy', 'q'] as const;

const changeQuery = (query: InboxConversationsQuery, changes: object): InboxConversationsQuery => ({
  ...query,
  ...Object.fromEntries(
    QUERY_FIELDS.filter((field) => Object.hasOwn(changes, field)).map((field) => [
      field,
      changes[field as never],
    ]),
  ),
});

const withoutChange = (state: InboxConversationsState, id: string): InboxConversationsState => {
  const { [id]: _answered, ...others } = state.stateChanges ?? {};
  return { ...state, stateChanges: Object.keys(others).length > 0 ? others : undefined };
};

const isLeaving = ({ query, stateChanges }: InboxConversationsState, id: string) => {
  const change = stateChanges?.[id];
  return change !== undefined && change.state !== query.state;
};

/** One that is only taken out for now keeps its place, like every row that comes again with a further page. */
const isNoKnownRow =
  ({ stateChanges }: InboxConversationsState) =>
  ({ id }: StoredConversation) =>
    !stateChanges?.[id]?.order;

/** The member sees no rows yet, and waits for the first page or has been refused it. */
const isAwaitingRows = ({ isRefused, loadedOnce, loading }: InboxConversationsState) =>
  !loadedOnce && Boolean(loading || isRefused);

/** What is known last of a conversation, which need not be what came last. */
const latestOf = (held: StoredConversation | undefined, answered: StoredConversation) =>
  held && isOutdated({ [held.id]: held }, answered) ? held : answered;

export const createInboxConversationsReducer = (
  initialState: InboxConversationsState,
  adapter: EntityAdapter<StoredConversation>,
) => {
  const withPage = (state: InboxConversationsState, { count, paging }: InboxPage, loadedOnce = true) =>
    state.loadedOnce === loadedOnce && state.currentQueryCount === count && isDeepEqual(state.paging, paging)
      ? state
      : { ...state, currentQueryCount: count, paging, loadedOnce };

  /** The service's total is older than what the member has just closed or taken back. */
  const countOwn = (before: InboxConversationsState, after: InboxConversationsState) => {
    const change = after.ids.length - before.ids.length;
    return change === 0
      ? after
      : { ...after, currentQueryCount: Math.max(after.currentQueryCount + change, 0) };
  };

  const show = (state: InboxConversationsState, row: StoredConversation, order: readonly string[]) =>
    adapter.setAll(
      entitiesOf({ ...state.entities, [row.id]: row }, putBack(state.ids, row.id, order)),
      state,
    );

  /**
   * While its state is being changed to another one, no answer brings a row back. Where it stood there is
   * remembered: it may yet have to return.
   */
  const takeOutLeaving = (state: InboxConversationsState): InboxConversationsState => {
    const leaving = Object.entries(state.stateChanges ?? {}).filter(
      ([id]) => isLeaving(state, id) && Object.hasOwn(state.entities, id),
    );
    if (leaving.length === 0) return state;
    const changes = leaving.map(([id, change]) => [
      id,
      { ...change, row: state.entities[id], order: state.ids },
    ]);
    return {
      ...adapter.removeMany(
        leaving.map(([id]) => id),
        state,
      ),
      stateChanges: { ...state.stateChanges, ...Object.fromEntries(changes) },
    };
  };

  /** A row leaves when its state no longer fits; while the member changes that, it is only remembered. */
  const learn = (state: InboxConversationsState, conversation: StoredConversation) => {
    const { entities, query, stateChanges } = state;
    const { id } = conversation;
    // A search shows conversations of every state.
    if (query.q) return state;
    const change = stateChanges?.[id];
    const latest = latestOf(change ? change.row : entityOf(entities, id), conversation);
    if (change) return { ...state, stateChanges: { ...stateChanges, [id]: { ...change, row: latest } } };
    return latest.state === query.state ? state : adapter.removeOne(id, state);
  };

  /** The service has answered the member's last wish: the latest state of the conversation decides. */
  const settle = (
    state: InboxConversationsState,
    id: string,
    { row, order }: StateChange,
    answered: StoredConversation | undefined,
  ) => {
    const settled = withoutChange(state, id);
    const latest = answered ? latestOf(row, answered) : row;
    if (latest?.state !== state.query.state) return adapter.removeOne(id, settled);
    return latest && order ? show(settled, latest, order) : settled;
  };

  const empty = (
    { folderId }: InboxConversationsState,
    query: InboxConversationsQuery,
  ): InboxConversationsState => ({ ...initialState, query, folderId });

  return createEntityReducer(initialState, adapter, inboxConversationsActions)
    .handleAction(fetchItems.success, (state, { payload }) =>
      takeOutLeaving(withPage(adapter.addMany(payload.items.filter(isNoKnownRow(state)), state), payload)),
    )
    .handleAction(fetchItems.fail, (state) => (state.loadedOnce ? state : { ...state, isRefused: true }))
    .handleAction(sync.success, (state, { payload }) => {
      const { items } = payload;
      const isAwaited = isAwaitingRows(state);
      const synced = withPage(state, payload, state.loadedOnce || isAwaited);
      if (items.length === 0) return synced;
      const answered = new Set(items.map(({ id }) => id));
      const newIds = [...answered].filter(
        (id) => !Object.hasOwn(state.entities, id) && !isLeaving(state, id),
      );
      const others = state.ids.filter((id) => !answered.has(id));
      return {
        ...takeOutLeaving(adapter.setAll([...items, ...entitiesOf(state.entities, others)], synced)),
        pendingIds:
          newIds.length > 0 && !isAwaited
            ? { ...state.pendingIds, ...Object.fromEntries(newIds.map((id) => [id, true as const])) }
            : state.pendingIds,
      };
    })
    .handleAction(updateQuery, (state, { payload }) => empty(state, changeQuery(state.query, payload ?? {})))
    .handleAction(navFoldersActions.setCurrentItemId, (state, { payload: { itemId, navArea } }) => {
      if (navArea !== 'engage' || itemId === state.folderId) return state;
      return { ...(state.folderId === undefined ? state : empty(state, state.query)), folderId: itemId };
    })
    .handleAction([clearPendingIds, syncCancel], (state) =>
      Object.keys(state.pendingIds).length > 0 ? { ...state, pendingIds: {} } : state,
    )
    .handleAction(updatePaging, (state, { payload }) => ({ ...state, paging: payload }))
    .handleAction(updateSelectedConvIds, (state, { payload }) => ({ ...state, selectedConvIds: payload }))

    .handleAction(fetchItem.success, (state, { payload }) => learn(state, payload))
    .handleAction(simplePatch, (state, action) => {
      const { id, params } = action.payload;
      if (state.query.q || !params.state) return state;
      const changes = state.stateChanges ?? {};
      const listed = entityOf(state.entities, id);
      const last = changes[id];
      const { row, order } = last ?? { row: listed, order: listed && fullOrder(state.ids, changes) };
      const earlier = last ? [...last.earlier, last.action] : [];
      const changed = {
        ...state,
        stateChanges: { ...changes, [id]: { action, earlier, state: params.state, row, order } },
      };
      if (params.state !== state.query.state) return countOwn(state, adapter.removeOne(id, changed));
      return row && order ? countOwn(state, show(changed, row, order)) : changed;
    })
    .handleAction(simplePatch.success, (state, { payload, meta }) => {
      const change = state.stateChanges?.[payload.id];
      return change && isAnswered(change, meta)
        ? countOwn(state, settle(state, payload.id, change, payload))
        : learn(state, payload);
    })
    .handleAction(simplePatch.fail, (state, { payload: { conversation }, meta }) => {
      const id = meta?.payload.id;
      const change = state.stateChanges?.[id];
      return change && isAnswered(change, meta)
        ? countOwn(state, settle(state, id, change, conversation))
        : state;
    })
    .handleAction(updateOne, (state, { payload }) => adapter.updateOne(payload, state))

    .handleAction(clear, (state) => empty(state, state.query))
    .handleAction(spaceEndActions, ({ query }) => ({ ...initialState, query }))
    .handleAction(Object.values(sessionEndActions), () => initialState);
};
