import { filter, map, merge, type Observable, type OperatorFunction, withLatestFrom } from 'rxjs';
import type { EntityApiService } from '@/api/commonServices';
import type { EntityTagging } from '@/shared/records/tag';
import type { StoreAction } from '@/store/core/actions';
import type { EntityMap } from '@/store/core/entityAdapter';
import { whenOrganizationEnds } from '@/store/core/lifetimes';
import { type Action$, inTurnByKey, isOfType } from '@/store/core/operators';
import { currentSpaceEvents, whenListeningBegins } from '@/store/core/realtime/currentSpaceChannel';
import { PusherConstants } from '@/store/core/realtime/PusherConstants';
import type { PusherService } from '@/store/core/realtime/PusherService';
import { changesRecord, readEach, write } from '@/store/core/requests';
import { rereadIfOvertaken, whenToReadAgain } from '@/store/core/rereads';
import { withOpenRecord } from '../entityStories/withOpenRecord';
import { entityTaggingsActions } from './actions';

const { fetchItem, updateItem } = entityTaggingsActions;

const readHeld =
  (entities$: Observable<EntityMap<EntityTagging>>): OperatorFunction<string, StoreAction> =>
  (id$) =>
    id$.pipe(
      withLatestFrom(entities$),
      filter(([id, entities]) => Object.hasOwn(entities, id)),
      map(([id]) => fetchItem(id)),
    );

export const entityTaggingsEpics = {
  fetchItem: (action$: Action$, entityApi: EntityApiService) =>
    readEach(action$, fetchItem, ({ payload: id }) => entityApi.getTags(id), {
      recordOf: ({ payload: id }) => id,
      changed: ({ payload: id }) =>
        action$.pipe(
          isOfType(updateItem.success),
          filter(({ payload }) => payload.id === id),
        ),
      until: whenOrganizationEnds(action$),
      results: (taggings, succeed, { payload: id }) => [succeed({ id, taggings })],
    }),

  /** In turn for each record, so that the service ends with the member's last choice. */
  updateItem: (action$: Action$, entityApi: EntityApiService) => {
    const update = write(
      updateItem,
      ({ payload: { id, tags } }) =>
        entityApi.updateTags(id, tags).pipe(changesRecord(id, () => entityApi.getTags(id), Array.isArray)),
      {
        until: whenOrganizationEnds(action$),
        results: (taggings, succeed, { payload: { id } }) => [succeed({ id, taggings })],
      },
    );
    const whenTold = (id: string) =>
      action$.pipe(
        isOfType(fetchItem.success),
        filter(({ payload }) => payload.id === id),
      );
    return action$.pipe(
      isOfType(updateItem),
      inTurnByKey(
        ({ payload }) => payload.id,
        (action) => {
          const { id } = action.payload;
          return update(action).pipe(rereadIfOvertaken(whenTold(id), () => fetchItem(id)));
        },
      ),
    );
  },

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
      readHeld(entities$),
    ),
};

/**
 * Reads those of the record that is open when somebody begins to listen again, and repeats a refused read: else what is
 * held would stay out of date.
 */
export const catchUp = (
  action$: Action$,
  pusher: PusherService | undefined,
  spaceId$: Observable<string | undefined>,
  entities$: Observable<EntityMap<EntityTagging>>,
) =>
  merge(
    whenListeningBegins(action$, entityTaggingsActions, pusher, spaceId$, 'spaceChannel').pipe(
      withOpenRecord(action$),
    ),
    whenToReadAgain(action$, fetchItem, ({ payload }) => payload).pipe(map(({ payload }) => payload)),
  ).pipe(readHeld(entities$));
