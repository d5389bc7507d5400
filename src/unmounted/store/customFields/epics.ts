import { concatMap, map, merge, type Observable } from 'rxjs';
import type { CustomFieldApiService } from '@/api/customFieldServices';
import type { CustomField } from '@/shared/records/customField';
import type { EntityId, StoreAction } from '@/store/core/actions';
import { organizationEntityActions, spaceEntityActions } from '@/store/core/contextActions';
import { isCurrentResult, isSameOrganization } from '@/store/core/keyedRequests';
import { whenNotAwaited, withCurrentId } from '@/store/core/lifetimes';
import type { Action$ } from '@/store/core/operators';
import { readable, readEach, writeAwaited } from '@/store/core/requests';
import { restartWhenCut } from '@/store/core/rereads';
import { expectAnswer } from '../expectContext';
import { itemKey, LIST_KEY } from '../keyedDirectory';
import { customFieldsActions } from './actions';
import { type CustomFieldsState, isAwaitedWrite } from './reducer';

const {
  createItem,
  createOption,
  deleteItem,
  deleteOption,
  fetchActiveSpaceItems,
  fetchItem,
  fetchItems,
  reorderItems,
  reorderOptions,
  updateItem,
  updateOption,
} = customFieldsActions;

const DIRECTORY_MISMATCH = 'Custom field directory ownership does not match the requested organization.';
const FIELD_MISMATCH = 'Custom field detail ownership does not match the requested context.';
const CREATION_MISMATCH = 'Custom field creation response does not match the requested context.';
const UPDATE_MISMATCH = 'Custom field mutation response does not match the requested context.';

type State$ = Observable<CustomFieldsState>;
type Api = CustomFieldApiService;

const isOwn = (field: CustomField, { organizationId }: CustomFieldsState) =>
  field.organizationId === organizationId && !!field.spaceId;

/** The list may be out of date then; it is read again unless it is loaded. */
const askForList = concatMap((answer: StoreAction) => [answer, fetchActiveSpaceItems()]);

export const customFieldsEpics = {
  fetchActiveSpaceItems: (action$: Action$, organizationId$: Observable<EntityId | undefined>) =>
    withCurrentId(
      action$,
      [
        fetchActiveSpaceItems,
        organizationEntityActions.setCurrentItemId,
        spaceEntityActions.setCurrentItemId,
      ],
      organizationId$,
    ).pipe(
      map(([action, organizationId]) =>
        fetchItems({ organizationId }, action.type === fetchActiveSpaceItems.type ? action : undefined),
      ),
    ),

  fetchItems: (action$: Action$, state$: State$, fieldApi: Api) =>
    merge(
      readEach(
        action$,
        fetchItems,
        () =>
          expectAnswer(
            state$,
            ({ organizationId }) => fieldApi.getOrganizationFields(organizationId as EntityId),
            DIRECTORY_MISMATCH,
            (fields, state) => fields.every((field) => isOwn(field, state)),
          ),
        { until: whenNotAwaited(state$, (state, action) => isCurrentResult(state, LIST_KEY, action)) },
      ),
      restartWhenCut(action$, state$, fetchItems),
    ),

  fetchItem: (action$: Action$, state$: State$, fieldApi: Api) =>
    readEach(
      action$,
      fetchItem,
      ({ payload: { id } }) =>
        expectAnswer(
          state$,
          () => fieldApi.getById(id),
          FIELD_MISMATCH,
          (field, state) => field?.id === id && isOwn(field, state),
        ),
      {
        until: whenNotAwaited(state$, (state, action: ReturnType<typeof fetchItem>) =>
          isCurrentResult(state, itemKey(action.payload.id), action),
        ),
      },
    ).pipe(
      concatMap((answer) => {
        const isRefused = answer.type === fetchItem.fail.type && answer.payload.message !== FIELD_MISMATCH;
        return isRefused ? [answer, fetchActiveSpaceItems()] : [answer];
      }),
    ),

  createItem: (action$: Action$, state$: State$, fieldApi: Api) =>
    writeAwaited(action$, createItem, state$, isAwaitedWrite, ({ payload: { spaceId, item } }) =>
      expectAnswer(
        state$,
        () => fieldApi.create(spaceId, item),
        CREATION_MISMATCH,
        (field, { organizationId }) =>
          (!field.spaceId || field.spaceId === spaceId) &&
          isSameOrganization(field.organizationId, organizationId),
      ),
    ).pipe(askForList),

  updateItem: (action$: Action$, state$: State$, fieldApi: Api) =>
    writeAwaited(action$, updateItem, state$, isAwaitedWrite, ({ payload: { id, item } }) =>
      expectAnswer(
        state$,
        () => fieldApi.update(id, item),
        UPDATE_MISMATCH,
        (field, { organizationId }) =>
          field.id === id && isSameOrganization(field.organizationId, organizationId),
      ),
    ).pipe(askForList),

  deleteItem: (action$: Action$, state$: State$, fieldApi: Api) =>
    writeAwaited(
      action$,
      deleteItem,
      state$,
      isAwaitedWrite,
      ({ payload: id }) => fieldApi.delete(id),
      (_answer, succeed, { payload: id }) => [succeed(id)],
    ).pipe(askForList),

  reorderItem: (action$: Action$, state$: State$, fieldApi: Api) =>
    writeAwaited(
      action$,
      reorderItems,
      state$,
      isAwaitedWrite,
      ({ payload: { spaceId, ids } }) => fieldApi.reorder(spaceId, ids),
      (_answer, succeed, { payload: { ids } }) => [succeed(ids)],
    ).pipe(askForList),

  createOption: (action$: Action$, state$: State$, fieldApi: Api) =>
    writeAwaited(
      action$,
      createOption,
      state$,
      isAwaitedWrite,
      ({ payload: { id, item } }) => fieldApi.createOption(id, item).pipe(readable()),
      (option, succeed, { payload: { id } }) => [succeed({ id, option })],
    ).pipe(askForList),

  updateOption: (action$: Action$, state$: State$, fieldApi: Api) =>
    writeAwaited(
      action$,
      updateOption,
      state$,
      isAwaitedWrite,
      ({ payload: { id, optionId, item } }) => fieldApi.updateOption(id, optionId, item).pipe(readable()),
      (item, succeed, { payload: { id } }) => [succeed({ id, item })],
    ).pipe(askForList),

  deleteOption: (action$: Action$, state$: State$, fieldApi: Api) =>
    writeAwaited(
      action$,
      deleteOption,
      state$,
      isAwaitedWrite,
      ({ payload: { id, optionId } }) => fieldApi.deleteOption(id, optionId),
      (_answer, succeed, { payload: { id, optionId } }) => [succeed({ id, optionId })],
    ).pipe(askForList),

  reorderOptions: (action$: Action$, state$: State$, fieldApi: Api) =>
    writeAwaited(
      action$,
      reorderOptions,
      state$,
      isAwaitedWrite,
      ({ payload: { id, optionIds } }) => fieldApi.reorderOptions(id, optionIds),
      (_answer, succeed, { payload: { id, optionIds } }) => [succeed({ id, optionIds })],
    ).pipe(askForList),
};
