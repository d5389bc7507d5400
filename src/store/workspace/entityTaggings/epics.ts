import { catchError, filter, map, mergeMap, type Observable, of, withLatestFrom } from 'rxjs';
import type { EntityApiService } from '@/api/commonServices';
import type { ApiError } from '@/api/http/ApiError';
import type { EntityTagging } from '@/shared/records/tag';
import type { EntityMap } from '@/store/core/entityAdapter';
import { type Action$, isOfType } from '@/store/core/operators';
import { currentSpaceEvents } from '@/store/core/realtime/currentSpaceChannel';
import { PusherConstants } from '@/store/core/realtime/PusherConstants';
import type { PusherService } from '@/store/core/realtime/PusherService';
import { entityTaggingsActions } from './actions';

const { fetchItem, fetchItemFail, fetchItemSuccess, updateItem, updateItemFail, updateItemSuccess } =
  entityTaggingsActions;

export const entityTaggingsEpics = {
  fetchItem: (action$: Action$, entityApi: EntityApiService) =>
    action$.pipe(
      isOfType(fetchItem),
      mergeMap((action) =>
        entityApi.getTags(action.payload).pipe(
          map((taggings) => fetchItemSuccess({ id: action.payload, taggings }, action)),
          catchError((error: ApiError) => of(fetchItemFail(error, action))),
        ),
      ),
    ),

  updateItem: (action$: Action$, entityApi: EntityApiService) =>
    action$.pipe(
      isOfType(updateItem),
      mergeMap((action) =>
        entityApi.updateTags(action.payload.id, action.payload.tags).pipe(
          map((taggings) => updateItemSuccess({ id: action.payload.id, taggings }, action)),
          catchError((error: ApiError) => of(updateItemFail(error, action))),
        ),
      ),
    ),

  /** Reads a held record's taggings again when the service reports a change of them. */
  syncInit: (
    action$: Action$,
    pusher: PusherService | undefined,
    spaceId$: Observable<string | undefined>,
    entities$: Observable<EntityMap<EntityTagging>>,
  ) =>
    currentSpaceEvents(
      action$,
      entityTaggingsActions,
      pusher,
      spaceId$,
      PusherConstants.TAGGING_UPDATED_EVENT_NAME,
    ).pipe(
      map(({ entity }) => entity as string),
      withLatestFrom(entities$),
      filter(([id, entities]) => Object.hasOwn(entities, id)),
      map(([id]) => fetchItem(id)),
    ),
};
