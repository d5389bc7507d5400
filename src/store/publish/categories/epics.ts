/*
 * Turns category actions into calls of the category service. The trigger becomes a `fetchItems`
 * for the current space, and reads and writes alike run only until that space ends, so that no
 * answer reaches the list of the next one.
 */
import { map, type Observable } from 'rxjs';
import type { CategoryApiService } from '@/api/publishServices';
import { whenSpaceEnds, withCurrentId } from '@/store/core/lifetimes';
import type { Action$ } from '@/store/core/operators';
import { changesRecord, readList, writeEach } from '@/store/core/requests';
import { categoriesActions } from './actions';
import type { CategoriesState } from './reducer';

const { createItem, deleteItem, fetchActiveSpaceItems, fetchItems, updateItem } = categoriesActions;

export const categoriesEpics = {
  // The trigger has no payload; the space's id is joined to it here, so callers need not know it.
  fetchActiveSpaceItems: (action$: Action$, spaceId$: Observable<string | undefined>) =>
    withCurrentId(action$, fetchActiveSpaceItems, spaceId$).pipe(map(([, spaceId]) => fetchItems(spaceId))),

  fetchItems: (action$: Action$, state$: Observable<CategoriesState>, categoryApi: CategoryApiService) =>
    readList(
      action$,
      state$,
      categoriesActions,
      ({ payload: spaceId }) => categoryApi.getCategories(spaceId),
      {
        until: whenSpaceEnds(action$),
      },
    ),

  createItem: (action$: Action$, categoryApi: CategoryApiService) =>
    writeEach(action$, createItem, ({ payload: { spaceId, item } }) => categoryApi.create(spaceId, item), {
      until: whenSpaceEnds(action$),
    }),

  // `changesRecord` is told which category the call is about, so the answer can be tied to that
  // id.
  updateItem: (action$: Action$, categoryApi: CategoryApiService) =>
    writeEach(
      action$,
      updateItem,
      ({ payload: { id, item } }) => categoryApi.update(id, item).pipe(changesRecord(id)),
      {
        until: whenSpaceEnds(action$),
      },
    ),

  deleteItem: (action$: Action$, categoryApi: CategoryApiService) =>
    writeEach(action$, deleteItem, ({ payload: id }) => categoryApi.delete(id), {
      until: whenSpaceEnds(action$),
      // Replaces the service's answer by the requested id, which is what the reducer needs to
      // remove the category.
      results: (_answer, succeed, { payload: id }) => [succeed(id)],
    }),
};
