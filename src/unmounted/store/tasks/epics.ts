import type { TaskApiService } from '@/api/publishServices';
import { whenSpaceEnds } from '@/store/core/lifetimes';
import type { Action$ } from '@/store/core/operators';
import { changesRecord, readable, readEach, toList, writeEach } from '@/store/core/requests';
import { tasksActions } from './actions';

const { createItem, deleteItem, fetchItem, fetchItems, patchItem } = tasksActions;

/** Several at once, whatever runs already. */
export const tasksEpics = {
  fetchItems: (action$: Action$, taskApi: TaskApiService) =>
    readEach(action$, fetchItems, ({ payload: { spaceId } }) => taskApi.fetchItems(spaceId), {
      until: whenSpaceEnds(action$),
      results: (items, succeed) => [succeed({ items: toList(items) })],
    }),

  fetchItem: (action$: Action$, taskApi: TaskApiService) =>
    readEach(action$, fetchItem, ({ payload: { spaceId, id } }) => taskApi.fetchItem(spaceId, id), {
      until: whenSpaceEnds(action$),
      results: (item, succeed) => [succeed({ item })],
    }),

  createItem: (action$: Action$, taskApi: TaskApiService) =>
    writeEach(
      action$,
      createItem,
      ({ payload: { spaceId, item } }) => taskApi.createItem(spaceId, item).pipe(readable()),
      {
        until: whenSpaceEnds(action$),
        results: (item, succeed) => [succeed({ item })],
      },
    ),

  patchItem: (action$: Action$, taskApi: TaskApiService) =>
    writeEach(
      action$,
      patchItem,
      ({ payload: { spaceId, id, item } }) =>
        taskApi.patchItem(spaceId, id, item).pipe(changesRecord(id, () => taskApi.fetchItem(spaceId, id))),
      { until: whenSpaceEnds(action$), results: (item, succeed) => [succeed({ item })] },
    ),

  deleteItem: (action$: Action$, taskApi: TaskApiService) =>
    writeEach(action$, deleteItem, ({ payload: { spaceId, id } }) => taskApi.deleteItem(spaceId, id), {
      until: whenSpaceEnds(action$),
      results: (_answer, succeed, { payload }) => [succeed(payload)],
    }),
};
