import { filter, map, mergeMap, type Observable, startWith, switchMap, withLatestFrom } from 'rxjs';
import type { AssetManagerApiService } from '@/api/assetManagerServices';
import type { StoreAction } from '@/store/core/actions';
import { whenSpaceEnds } from '@/store/core/lifetimes';
import { type Action$, isOfType } from '@/store/core/operators';
import { changesRecord, read, writeEach } from '@/store/core/requests';
import { assetManagerPageActions } from '../assetManagerPage/actions';
import { assetFoldersActions } from './actions';
import type { AssetFoldersState } from './reducer';

const { createItem, deleteItem, fetchItems, reloadItems, reorderItems, stateLoading, updateItem } =
  assetFoldersActions;

type AssetApi = AssetManagerApiService;

/** What is on its way when the space ends brings nothing any more. The service carries writes out all the same. */
const untilSpaceEnds = (action$: Action$, epic$: Observable<StoreAction>) =>
  whenSpaceEnds(action$).pipe(
    startWith(undefined),
    switchMap(() => epic$),
  );

export const assetFoldersEpics = {
  fetchItems: (action$: Action$, state$: Observable<AssetFoldersState>, assetApi: AssetApi) =>
    action$.pipe(
      isOfType(fetchItems),
      withLatestFrom(state$),
      filter(([, { loaded, loading }]) => !loaded && !loading),
      mergeMap(([action]) =>
        read(action$, fetchItems, ({ payload: spaceId }) => assetApi.getFoldersWithCounts(spaceId), {
          until: whenSpaceEnds(action$),
          loading: stateLoading,
        })(action),
      ),
    ),

  fetchItemsOnReload: (action$: Action$) =>
    action$.pipe(
      isOfType(reloadItems),
      map(({ payload: spaceId }) => fetchItems(spaceId)),
    ),

  createItem: (action$: Action$, assetApi: AssetApi) =>
    untilSpaceEnds(
      action$,
      writeEach(action$, createItem, ({ payload: { spaceId, data } }) =>
        assetApi.createFolder(spaceId, data),
      ),
    ),

  updateItem: (action$: Action$, assetApi: AssetApi) =>
    untilSpaceEnds(
      action$,
      writeEach(action$, updateItem, ({ payload: { assetFolderId, data } }) =>
        assetApi.updateFolder(assetFolderId, data).pipe(changesRecord(assetFolderId)),
      ),
    ),

  /** What lay in the folder has moved: folders and assets are read again. */
  deleteItem: (action$: Action$, assetApi: AssetApi) =>
    untilSpaceEnds(
      action$,
      writeEach(
        action$,
        deleteItem,
        ({ payload: { assetFolderId } }) => assetApi.deleteFolder(assetFolderId),
        {
          results: (_answer, succeed, { payload: { spaceId, assetFolderId } }) => [
            succeed(assetFolderId),
            reloadItems(spaceId),
            assetManagerPageActions.reloadItems({ spaceId }),
          ],
        },
      ),
    ),

  reorderItems: (action$: Action$, assetApi: AssetApi) =>
    untilSpaceEnds(
      action$,
      writeEach(action$, reorderItems, ({ payload: { spaceId, parent, folderIds } }) =>
        assetApi
          .reorderFolders(spaceId, { parent, folderIds })
          .pipe(changesRecord(spaceId, undefined, Array.isArray)),
      ),
    ),
};
