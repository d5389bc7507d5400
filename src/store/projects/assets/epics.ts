import { filter, map, mergeMap, NEVER, type Observable, takeUntil, withLatestFrom } from 'rxjs';
import type { AssetManagerApiService } from '@/api/assetManagerServices';
import type { Asset } from '@/shared/records/asset';
import type { StoreAction } from '@/store/core/actions';
import { type EntityMap, entityOf } from '@/store/core/entityAdapter';
import { whenSpaceEnds } from '@/store/core/lifetimes';
import { type Action$, isOfType } from '@/store/core/operators';
import { currentSpaceEvents } from '@/store/core/realtime/currentSpaceChannel';
import { PusherConstants } from '@/store/core/realtime/PusherConstants';
import type { PusherService } from '@/store/core/realtime/PusherService';
import { changesRecord, readEach, write, writeEach } from '@/store/core/requests';
import { entityTaggingsActions } from '@/store/workspace/entityTaggings/actions';
import { entityWatchersActions } from '@/store/workspace/entityWatchers/actions';
import { assetManagerPageActions } from '@/unmounted/store/assetManagerPage/actions';
import { assetsActions } from './actions';
import { toTaggings, toWatchers } from './assetListings';

const { createItem, createItemCancel, deleteItem, fetchItem, unloadedItemUpdated, updateItem } =
  assetsActions;

const results = (asset: Asset, succeed: (answer: Asset) => StoreAction) => [
  succeed(asset),
  entityWatchersActions.upsertOne(toWatchers(asset)),
  entityTaggingsActions.upsertOne(toTaggings(asset)),
];

export const assetsEpics = {
  fetchItem: (action$: Action$, assetApi: AssetManagerApiService) =>
    readEach(action$, fetchItem, ({ payload: id }) => assetApi.getById(id), {
      until: whenSpaceEnds(action$),
      results,
    }),

  updateItem: (action$: Action$, assetApi: AssetManagerApiService) =>
    writeEach(
      action$,
      updateItem,
      ({ payload: { assetId, asset } }) =>
        assetApi.update(assetId, asset).pipe(changesRecord(assetId, () => assetApi.getById(assetId))),
      { until: whenSpaceEnds(action$), results },
    ),

  createItem: (action$: Action$, assetApi: AssetManagerApiService) => {
    const create = write(createItem, ({ payload: { spaceId, data } }) => assetApi.create(spaceId, data), {
      until: whenSpaceEnds(action$),
      results,
    });
    const whenCancelled = (cancellationId: string | undefined) =>
      cancellationId
        ? action$.pipe(
            isOfType(createItemCancel),
            filter(({ payload }) => payload === cancellationId),
          )
        : NEVER;
    return action$.pipe(
      isOfType(createItem),
      mergeMap((action) => create(action).pipe(takeUntil(whenCancelled(action.payload.cancellationId)))),
    );
  },

  deleteItem: (action$: Action$, assetApi: AssetManagerApiService) =>
    writeEach(action$, deleteItem, ({ payload: id }) => assetApi.delete(id), {
      until: whenSpaceEnds(action$),
      results: (_answer, succeed, { payload: id }) => [succeed(id), assetManagerPageActions.removeOne(id)],
    }),

  /** Reads a held asset again when the service reports a change of it. */
  syncInit: (
    action$: Action$,
    pusher: PusherService | undefined,
    spaceId$: Observable<string | undefined>,
    assets$: Observable<EntityMap<Asset>>,
  ) =>
    currentSpaceEvents(
      action$,
      assetsActions,
      pusher,
      spaceId$,
      PusherConstants.PUSHER_ASSET_UPDATED_EVENT_NAME,
      'assetManagerChannel',
    ).pipe(
      map(({ id }) => id),
      filter((id): id is string => typeof id === 'string' && id !== ''),
      withLatestFrom(assets$),
      map(([id, assets]) => (entityOf(assets, id) ? fetchItem(id) : unloadedItemUpdated(id))),
    ),
};
