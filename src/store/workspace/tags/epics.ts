import {
  catchError,
  concat,
  filter,
  map,
  mergeMap,
  type Observable,
  of,
  takeUntil,
  withLatestFrom,
} from 'rxjs';
import type { TagApiService } from '@/api/commonServices';
import type { ApiError } from '@/api/http/ApiError';
import type { StoreAction } from '@/store/core/actions';
import { type Action$, isOfType } from '@/store/core/operators';
import { organizationsActions } from '../organizations/actions';
import { whenOrganizationIsCurrent } from '../organizations/currentOrganization';
import { spacesActions } from '../spaces/actions';
import { tagsActions } from './actions';
import type { TagsState } from './reducer';

const {
  createItem,
  createItemFail,
  createItemSuccess,
  createMany,
  createManyFail,
  createManySuccess,
  fetchActiveOrgItems,
  fetchItems,
  fetchItemsFail,
  fetchItemsSuccess,
  stateLoaded,
  stateLoading,
  updateItem,
  updateItemFail,
  updateItemSuccess,
} = tagsActions;

const whileLoading = (answer$: Observable<StoreAction>) =>
  concat(of(stateLoading(true)), answer$, of(stateLoading(false)));

export const tagsEpics = {
  fetchActiveOrgItems: (action$: Action$, organizationId$: Observable<string | undefined>) =>
    whenOrganizationIsCurrent(action$, fetchActiveOrgItems, organizationId$).pipe(
      map(([, organizationId]) => fetchItems(organizationId)),
    ),

  fetchItems: (action$: Action$, state$: Observable<TagsState>, tagApi: TagApiService) =>
    action$.pipe(
      isOfType(fetchItems),
      withLatestFrom(state$),
      filter(([, { loading, loaded }]) => !loading && !loaded),
      mergeMap(([action]) =>
        whileLoading(
          tagApi.getTags(action.payload).pipe(
            mergeMap((tags) => [fetchItemsSuccess(tags, action), stateLoaded(true)]),
            catchError((error: ApiError) => of(fetchItemsFail(error, action))),
          ),
        ).pipe(
          // Both empty the list: a late answer would fill it with another organization's tags.
          takeUntil(action$.pipe(isOfType([organizationsActions.setCurrentItemId, spacesActions.removeAll]))),
        ),
      ),
    ),

  createItem: (action$: Action$, tagApi: TagApiService) =>
    action$.pipe(
      isOfType(createItem),
      mergeMap((action) =>
        whileLoading(
          tagApi.createTag(action.payload.organizationId, action.payload.item).pipe(
            map((tag) => createItemSuccess(tag, action)),
            catchError((error: ApiError) => of(createItemFail(error, action))),
          ),
        ),
      ),
    ),

  createMany: (action$: Action$, tagApi: TagApiService) =>
    action$.pipe(
      isOfType(createMany),
      mergeMap((action) =>
        whileLoading(
          tagApi.createTagBulkImport(action.payload.organizationId, { tags: action.payload.items }).pipe(
            map((tags) => createManySuccess(tags, action)),
            catchError((error: ApiError) => of(createManyFail(error, action))),
          ),
        ),
      ),
    ),

  updateItem: (action$: Action$, tagApi: TagApiService) =>
    action$.pipe(
      isOfType(updateItem),
      mergeMap((action) =>
        whileLoading(
          tagApi.updateTag(action.payload.id, action.payload.item).pipe(
            map((tag) => updateItemSuccess(tag, action)),
            catchError((error: ApiError) => of(updateItemFail(error, action))),
          ),
        ),
      ),
    ),
};
