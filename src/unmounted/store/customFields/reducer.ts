import { isDeniedApiError } from '@/api/http/ApiError';
import type { CustomField, CustomFieldOption } from '@/shared/records/customField';
import type { EntityId, StoreAction } from '@/store/core/actions';
import { type EntityAdapter, type EntityState, entityOf } from '@/store/core/entityAdapter';
import { completeRequests, isCurrentResult, recordRequest } from '@/store/core/keyedRequests';
import { createEntityReducer } from '@/store/core/reducers';
import {
  handleDirectoryEnds,
  isOfAnotherOrganization,
  itemKey,
  type KeyedDirectory,
  LIST_KEY,
  resetDirectory,
  withItemError,
} from '../keyedDirectory';
import { customFieldsActions } from './actions';

export type CustomFieldsState = EntityState<CustomField> &
  KeyedDirectory & {
    /** The writes that run, the oldest first. */
    mutationRequests?: StoreAction[];
  };

const {
  createItem,
  createOption,
  deleteItem,
  deleteOption,
  fetchItem,
  fetchItems,
  removeAll,
  removeOne,
  reorderItems,
  reorderOptions,
  updateItem,
  updateOption,
} = customFieldsActions;

const WRITES = [
  createItem,
  updateItem,
  deleteItem,
  reorderItems,
  createOption,
  updateOption,
  deleteOption,
  reorderOptions,
];

/** The field that a write changes; none when it makes or orders fields. */
const mutationId = ({ type, payload }: StoreAction): EntityId | undefined =>
  type === deleteItem.type ? payload : payload.id;

const mutationIds = (write: StoreAction): EntityId[] => {
  const id = mutationId(write);
  return write.type === reorderItems.type ? write.payload.ids : id ? [id] : [];
};

export const isAwaitedWrite = ({ mutationRequests = [] }: CustomFieldsState, write: StoreAction) =>
  mutationRequests.includes(write);

const dropWrites = (state: CustomFieldsState, isDropped: (write: StoreAction) => boolean) => ({
  ...state,
  mutationRequests: (state.mutationRequests ?? []).filter((write) => !isDropped(write)),
});

/** What a write brings is newer than the answers to these. */
const retireReads = (state: CustomFieldsState, ids: readonly EntityId[]): CustomFieldsState => ({
  ...completeRequests(state, [LIST_KEY, ...ids.map(itemKey)]),
  loading: false,
});

const unlist = (state: CustomFieldsState, id: EntityId): CustomFieldsState => ({
  ...state,
  directoryIds: state.directoryIds?.filter((other) => other !== id),
});

export const createCustomFieldsReducer = (
  givenState: CustomFieldsState,
  adapter: EntityAdapter<CustomField>,
) => {
  const initialState: CustomFieldsState = { ...givenState, mutationRequests: [] };

  const evict = (state: CustomFieldsState, id: EntityId) =>
    adapter.removeOne(
      id,
      dropWrites(unlist(retireReads(state, [id]), id), (write) => mutationId(write) === id),
    );

  const guardedMutation = (
    state: CustomFieldsState,
    write: StoreAction,
    change: (state: CustomFieldsState) => CustomFieldsState,
  ) =>
    isAwaitedWrite(state, write)
      ? dropWrites(retireReads(change(state), mutationIds(write)), (other) => other === write)
      : state;

  const failedMutation = (state: CustomFieldsState, { payload: error, meta: write }: StoreAction) => {
    if (!isAwaitedWrite(state, write)) return state;
    const next = dropWrites(state, (other) => other === write);
    const id = mutationId(write);
    return id && isDeniedApiError(error) ? evict(next, id) : next;
  };

  const changeOptions = (
    state: CustomFieldsState,
    id: EntityId,
    change: (options: CustomFieldOption[]) => CustomFieldOption[],
  ) => {
    const field = entityOf(state.entities, id);
    if (field?.type !== 'select' && field?.type !== 'multiSelect') return state;
    const options = change(field[field.type]?.options ?? []);
    return adapter.updateOne({ id, changes: { [field.type]: { options } } }, state);
  };

  const reducer = createEntityReducer(initialState, adapter, customFieldsActions)
    .handleAction(fetchItems, (state, action) => {
      const organizationId = action.payload?.organizationId ?? state.organizationId;
      if (!organizationId || isOfAnotherOrganization(state, organizationId)) return state;
      if (state.loading || (state.loaded && !action.payload?.force)) return state;
      return { ...recordRequest(state, LIST_KEY, action), organizationId, loading: true };
    })
    .handleAnswer(fetchItems.success, (state, { payload: fields, meta }) => {
      if (!isCurrentResult(state, LIST_KEY, meta)) return state;
      const ended = { ...completeRequests(state, [LIST_KEY]), loading: false };
      const isOwn = ({ organizationId, spaceId }: CustomField) =>
        organizationId === state.organizationId && !!spaceId;
      if (!fields.every(isOwn)) return ended;
      const listed = new Set(fields.map(({ id }) => id));
      const gone = (state.directoryIds ?? []).filter((id) => !listed.has(id));
      const left = adapter.removeMany(gone, completeRequests(ended, gone.map(itemKey)));
      return { ...adapter.upsertMany(fields, left), directoryIds: [...listed], loaded: true };
    })
    .handleAnswer(fetchItems.fail, (state, { payload: error, meta }) => {
      if (!isCurrentResult(state, LIST_KEY, meta)) return state;
      return isDeniedApiError(error)
        ? resetDirectory(state, initialState, state.organizationId)
        : { ...completeRequests(state, [LIST_KEY]), loading: false };
    })
    .handleAction(fetchItem, (state, action) => {
      const { id, organizationId, force } = action.payload;
      if (isOfAnotherOrganization(state, organizationId) || entityOf(state.requests, itemKey(id)))
        return state;
      if (!force && entityOf(state.entities, id)) return state;
      return { ...recordRequest(withItemError(state, id), itemKey(id), action), organizationId };
    })
    .handleAnswer(fetchItem.success, (state, { payload: field, meta }) => {
      const { id, organizationId } = meta.payload;
      const isMeant = field.id === id && field.organizationId === organizationId && field.spaceId;
      return isMeant && isCurrentResult(state, itemKey(id), meta)
        ? adapter.upsertOne(field, completeRequests(state, [itemKey(id)]))
        : state;
    })
    .handleAnswer(fetchItem.fail, (state, { payload: error, meta }) => {
      const { id } = meta.payload;
      if (!isCurrentResult(state, itemKey(id), meta)) return state;
      const next = isDeniedApiError(error) ? evict(state, id) : completeRequests(state, [itemKey(id)]);
      return withItemError(next, id, error);
    })
    .handleAction(WRITES, (state, action: StoreAction) => {
      const isReplaced = (other: StoreAction) =>
        action.type === updateItem.type &&
        other.type === updateItem.type &&
        other.payload.id === action.payload.id;
      const left = dropWrites(state, isReplaced);
      return { ...left, mutationRequests: [...left.mutationRequests, action] };
    })
    .handleAction(createItem.success, (state, { payload: field, meta }) =>
      guardedMutation(state, meta, (before) => {
        const { organizationId, directoryIds = [] } = before;
        if (field.organizationId && field.organizationId !== organizationId) return before;
        const created = {
          ...field,
          organizationId: organizationId as EntityId,
          spaceId: field.spaceId ?? meta.payload.spaceId,
        };
        return {
          ...adapter.addOne(created, before),
          directoryIds: directoryIds.includes(field.id) ? directoryIds : [...directoryIds, field.id],
        };
      }),
    )
    .handleAction(updateItem.success, (state, { payload: field, meta }) =>
      guardedMutation(state, meta, (before) => {
        const { organizationId, entities } = before;
        if (field.organizationId && field.organizationId !== organizationId) return before;
        const spaceId = field.spaceId ?? entityOf(entities, field.id)?.spaceId;
        return adapter.upsertOne({ ...field, organizationId: organizationId as EntityId, spaceId }, before);
      }),
    )
    .handleAction(deleteItem.success, (state, { payload: id, meta }) =>
      guardedMutation(state, meta, (before) => adapter.removeOne(id, unlist(before, id))),
    )
    .handleAction(reorderItems.success, (state, { payload: ids, meta }) =>
      guardedMutation(state, meta, (before) =>
        adapter.updateMany(
          ids.map((id, weight) => ({ id, changes: { weight } })),
          before,
        ),
      ),
    )
    .handleAction(createOption.success, (state, { payload: { id, option }, meta }) =>
      guardedMutation(state, meta, (before) => changeOptions(before, id, (options) => [...options, option])),
    )
    .handleAction(updateOption.success, (state, { payload: { id, item }, meta }) =>
      guardedMutation(state, meta, (before) =>
        changeOptions(before, id, (options) =>
          options.map((option) => (option.id === item.id ? item : option)),
        ),
      ),
    )
    .handleAction(deleteOption.success, (state, { payload: { id, optionId }, meta }) =>
      guardedMutation(state, meta, (before) =>
        changeOptions(before, id, (options) => options.filter((option) => option.id !== optionId)),
      ),
    )
    .handleAction(reorderOptions.success, (state, { payload: { id, optionIds }, meta }) =>
      guardedMutation(state, meta, (before) =>
        changeOptions(before, id, (options) => {
          const byId = new Map(options.map((option) => [option.id, option]));
          return optionIds.flatMap((optionId) => byId.get(optionId) ?? []);
        }),
      ),
    )
    .handleAction(
      WRITES.map((request) => request.fail),
      failedMutation,
    )
    .handleAction(removeOne, (state, { payload: { id } }) => evict(state, id));

  return handleDirectoryEnds(reducer, removeAll, initialState);
};
