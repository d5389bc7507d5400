import { filter, map, type Observable, withLatestFrom } from 'rxjs';
import type { EntityApiService } from '@/api/commonServices';
import type { EntityTagging } from '@/shared/records/tag';
import type { EntityMap } from '@/store/core/entityAdapter';
import type { Action$ } from '@/store/core/operators';
import { currentSpaceEvents } from '@/store/core/realtime/currentSpaceChannel';
import { PusherConstants } from '@/store/core/realtime/PusherConstants';
import type { PusherService } from '@/store/core/realtime/PusherService';
import { readEach, whenOrganizationEnds, writeEach } from '@/store/core/requests';
import { entityTaggingsActions } from './actions';

const { fetchItem, updateItem } = entityTaggingsActions;

export const entityTaggingsEpics = {
  fetchItem: (action$: Action$, entityApi: EntityApiService) =>
    readEach(action$, fetchItem, ({ payload: id }) => entityApi.getTags(id), {
      until: whenOrganizationEnds(action$),
      results: (taggings, succeed, { payload: id }) => [succeed({ id, taggings })],
    }),

  updateItem: (action$: Action$, entityApi: EntityApiService) =>
    writeEach(action$, updateItem, ({ payload: { id, tags } }) => entityApi.updateTags(id, tags), {
      until: whenOrganizationEnds(action$),
      results: (taggings, succeed, { payload: { id } }) => [succeed({ id, taggings })],
    }),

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
