import {
  catchError,
  EMPTY,
  filter,
  map,
  merge,
  mergeMap,
  type Observable,
  take,
  takeUntil,
  withLatestFrom,
} from 'rxjs';
import type { AssetManagerApiService } from '@/api/assetManagerServices';
import { CommonConstants } from '@/shared/constants/CommonConstants';
import { isId } from '@/shared/utils/isId';
import type { EntityId } from '@/store/core/actions';
import { whenSpaceEnds } from '@/store/core/lifetimes';
import { type Action$, isOfType } from '@/store/core/operators';
import { PusherConstants } from '@/store/core/realtime/PusherConstants';
import type { PusherService } from '@/store/core/realtime/PusherService';
import { read } from '@/store/core/requests';
import { whenSliceWritten } from '@/store/core/rereads';
import { assetsActions } from '@/store/projects/assets/actions';
import { assetEntityActions } from '@/store/projects/assets/assetListings';
import { assetManagerPageActions } from './actions';
import { type AssetManagerPageState, PAGE_CHANGES } from './reducer';
import { normalizeAssetManagerSort } from './selectors';

const { fetchItems, fetchNewItems, removeOne, stateLoaded, stateLoading, syncCancel, syncInit } =
  assetManagerPageActions;

const { API_LIST_ITEMS_LIMIT: PAGE_SIZE } = CommonConstants;

type State$ = Observable<AssetManagerPageState>;

const isArchive = ({ status }: AssetManagerPageState) => status === 'ARCHIVED';

const toQuery = (state: AssetManagerPageState, skip: number) => {
  const { sortField: sortBy, sortDir } = normalizeAssetManagerSort(state.sort);
  const { filters, folder } = state;
  const order = { sortBy, sortDir };
  return {
    filters,
    skip,
    limit: PAGE_SIZE,
    isArchived: isArchive(state),
    ...(folder && { folder }),
    ...order,
  };
};

/** Until the page shows something else. */
const whenPageEnds = (action$: Action$) =>
  merge(whenSpaceEnds(action$), action$.pipe(isOfType(PAGE_CHANGES)));

const whenAssetsChange = (action$: Action$) =>
  merge(whenSliceWritten(action$, assetsActions.updateItem), action$.pipe(isOfType(removeOne)));

const createdIn = (spaceId: EntityId, pusher: PusherService | undefined) =>
  pusher
    ? pusher.assetManagerChannel(spaceId).pipe(
        take(1),
        mergeMap((channel) => pusher.on(PusherConstants.PUSHER_ASSET_CREATED_EVENT_NAME, channel)),
        filter(({ data }) => data.spaceId === spaceId),
        map(() => spaceId),
      )
    : EMPTY;

export const assetManagerPageEpics = {
  fetchItemsOnMetaUpdate: (action$: Action$) =>
    action$.pipe(
      isOfType(PAGE_CHANGES),
      map(({ payload: { spaceId } }) => fetchItems({ spaceId })),
    ),

  fetchItems: (action$: Action$, state$: State$, assetApi: AssetManagerApiService) =>
    action$.pipe(
      isOfType(fetchItems),
      withLatestFrom(state$),
      filter(([, { loaded, loading }]) => !loaded && !loading),
      mergeMap(([action]) =>
        read(
          action$,
          fetchItems,
          ({ payload: { spaceId } }) =>
            state$.pipe(
              take(1),
              mergeMap((state) => assetApi.getAssets(spaceId, toQuery(state, state.assetIds.length))),
            ),
          {
            changed: whenAssetsChange(action$),
            until: whenPageEnds(action$),
            loading: stateLoading,
            results: (assets, succeed) => [
              ...assetEntityActions(assets),
              succeed(assets),
              stateLoaded(assets.length < PAGE_SIZE),
            ],
          },
        )(action),
      ),
    ),

  fetchNewItems: (action$: Action$, state$: State$, assetApi: AssetManagerApiService) =>
    action$.pipe(
      isOfType(fetchNewItems),
      withLatestFrom(state$),
      mergeMap(([action, state]) =>
        read(
          action$,
          fetchNewItems,
          ({ payload: spaceId }) => assetApi.getAssets(spaceId, toQuery(state, 0)),
          {
            changed: whenAssetsChange(action$),
            until: whenPageEnds(action$),
            loading: stateLoading,
            results: (assets, succeed) => [...assetEntityActions(assets), succeed(assets)],
          },
        )(action),
      ),
    ),

  /** An asset that was archived or moved leaves the page. */
  fetchItemSync: (action$: Action$, state$: State$) =>
    action$.pipe(
      isOfType([assetsActions.fetchItem.success, assetsActions.updateItem.success]),
      withLatestFrom(state$),
      map(([{ payload: asset }, state]) => {
        const { id, isArchived, folderId = null } = asset;
        const { folder } = state;
        const isElsewhere = folder?.view === 'folders' && folderId !== (folder.id ?? null);
        return !!isArchived !== isArchive(state) || isElsewhere
          ? removeOne(id)
          : assetsActions.updateOne({ id, changes: asset });
      }),
    ),

  /** New assets of the space that is listened to; what an event says of another one is not believed. */
  syncInit: (
    action$: Action$,
    spaceId$: Observable<EntityId | undefined>,
    pusher: PusherService | undefined,
  ) =>
    action$.pipe(
      isOfType(syncInit),
      mergeMap(() =>
        spaceId$.pipe(
          filter(isId),
          take(1),
          mergeMap((spaceId) => createdIn(spaceId, pusher)),
          takeUntil(action$.pipe(isOfType(syncCancel))),
          catchError(() => EMPTY),
        ),
      ),
      withLatestFrom(spaceId$),
      filter(([own, current]) => own === current),
      map(([spaceId]) => fetchNewItems(spaceId)),
    ),
};
