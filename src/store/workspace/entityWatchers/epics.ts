import { catchError, filter, map, type Observable, of, switchMap, takeUntil, withLatestFrom } from 'rxjs';
import type { EntityApiService } from '@/api/commonServices';
import type { ApiError } from '@/api/http/ApiError';
import type { EntityWatcher, Watcher } from '@/shared/records/watcher';
import type { EntityMap } from '@/store/core/entityAdapter';
import { type Action$, isOfType, switchMapByKey } from '@/store/core/operators';
import { currentSpaceEvents } from '@/store/core/realtime/currentSpaceChannel';
import { PusherConstants } from '@/store/core/realtime/PusherConstants';
import type { PusherService } from '@/store/core/realtime/PusherService';
import { spacesActions } from '../spaces/actions';
import { entityWatchersActions } from './actions';

const {
  fetchItems,
  fetchItemsFail,
  fetchItemsSuccess,
  updateItem,
  updateItemFail,
  updateItemSuccess,
  upsertOne,
} = entityWatchersActions;

const toEntity = (id: string, watchers: Watcher[]): EntityWatcher => ({ id, watchers });

export const entityWatchersEpics = {
  fetchItems: (action$: Action$, entityApi: EntityApiService) =>
    action$.pipe(
      isOfType(fetchItems),
      switchMap((action) =>
        entityApi.getWatchers(action.payload).pipe(
          map((watchers) => fetchItemsSuccess(toEntity(action.payload, watchers), action)),
          catchError((error: ApiError) => of(fetchItemsFail(error, action))),
          takeUntil(action$.pipe(isOfType(spacesActions.setCurrentItemId))),
        ),
      ),
    ),

  // Newer lists supersede older ones of the same record only, and a space switch drops none: whoever saved
  // is always told how it ended.
  updateItem: (action$: Action$, entityApi: EntityApiService) =>
    action$.pipe(
      isOfType(updateItem),
      switchMapByKey(
        ({ payload }) => payload.id,
        (action) =>
          entityApi.updateWatchers(action.payload.id, action.payload.watchers).pipe(
            map((watchers) => updateItemSuccess(toEntity(action.payload.id, watchers), action)),
            catchError((error: ApiError) => of(updateItemFail(error, action))),
          ),
      ),
    ),

  /** Takes over the watcher lists that the service reports for held records. */
  syncInit: (
    action$: Action$,
    pusher: PusherService | undefined,
    spaceId$: Observable<string | undefined>,
    entities$: Observable<EntityMap<EntityWatcher>>,
  ) =>
    currentSpaceEvents(
      action$,
      entityWatchersActions,
      pusher,
      spaceId$,
      PusherConstants.WATCHERS_UPDATED_EVENT_NAME,
    ).pipe(
      map(({ entity, watchers }) => toEntity(entity as string, watchers as Watcher[])),
      withLatestFrom(entities$),
      filter(([{ id }, entities]) => Object.hasOwn(entities, id)),
      map(([entry]) => upsertOne(entry)),
    ),
};
