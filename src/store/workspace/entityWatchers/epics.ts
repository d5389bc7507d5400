import { filter, map, type Observable, switchMap, withLatestFrom } from 'rxjs';
import type { EntityApiService } from '@/api/commonServices';
import type { EntityWatcher, Watcher } from '@/shared/records/watcher';
import type { EntityMap } from '@/store/core/entityAdapter';
import { whenOrganizationEnds, whenSpaceEnds } from '@/store/core/lifetimes';
import { type Action$, isOfType, switchMapByKey } from '@/store/core/operators';
import { currentSpaceEvents } from '@/store/core/realtime/currentSpaceChannel';
import { PusherConstants } from '@/store/core/realtime/PusherConstants';
import type { PusherService } from '@/store/core/realtime/PusherService';
import { changesRecord, read, toList, write } from '@/store/core/requests';
import { entityWatchersActions } from './actions';

const { fetchItems, updateItem, upsertOne } = entityWatchersActions;

const toEntity = (id: string, watchers: Watcher[]): EntityWatcher => ({ id, watchers });

export const entityWatchersEpics = {
  fetchItems: (action$: Action$, entityApi: EntityApiService) =>
    action$.pipe(
      isOfType(fetchItems),
      switchMap(
        read(action$, fetchItems, ({ payload: id }) => entityApi.getWatchers(id).pipe(map(toList<Watcher>)), {
          until: whenSpaceEnds(action$),
          results: (watchers, succeed, { payload: id }) => [succeed(toEntity(id, watchers))],
        }),
      ),
    ),

  updateItem: (action$: Action$, entityApi: EntityApiService) =>
    action$.pipe(
      isOfType(updateItem),
      switchMapByKey(
        ({ payload }) => payload.id,
        write(
          updateItem,
          ({ payload: { id, watchers } }) =>
            entityApi
              .updateWatchers(id, watchers)
              .pipe(changesRecord(id, () => entityApi.getWatchers(id), Array.isArray)),
          {
            until: whenOrganizationEnds(action$),
            results: (watchers, succeed, { payload: { id } }) => [succeed(toEntity(id, watchers))],
          },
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
