import { filter, map, merge, mergeMap, type Observable, withLatestFrom } from 'rxjs';
import type { EntityApiService } from '@/api/commonServices';
import { metaToPaging } from '@/shared/utils/paging';
import type { EntityId } from '@/store/core/actions';
import { whenSpaceEnds } from '@/store/core/lifetimes';
import { type Action$, isOfType } from '@/store/core/operators';
import { read } from '@/store/core/requests';
import { whenSliceWritten } from '@/store/core/rereads';
import { entityStoriesActions } from '@/store/workspace/entityStories/actions';
import { storiesUtils } from '@/store/workspace/stories/storiesUtils';
import { orWithoutId, withLatestId } from '../spaceWishes';
import { activityLogsActions } from './actions';
import type { ActivityLogsState } from './reducer';

const { fetchActiveSpaceItems, fetchItems, removeAll, stateLoaded, stateLoading, updateFilters } =
  activityLogsActions;

export const activityLogsEpics = {
  fetchActiveSpaceItems: (action$: Action$, spaceId$: Observable<EntityId | undefined>) =>
    withLatestId(action$, fetchActiveSpaceItems, spaceId$).pipe(map(([, spaceId]) => fetchItems(spaceId))),

  fetchItems: (action$: Action$, state$: Observable<ActivityLogsState>, entityApi: EntityApiService) =>
    action$.pipe(
      isOfType(fetchItems),
      withLatestFrom(state$),
      filter(([, { loaded }]) => !loaded),
      mergeMap(([action, { filters, paging }]) =>
        read(
          action$,
          fetchItems,
          ({ payload: spaceId }) => entityApi.getSpaceStories(spaceId, filters, paging),
          {
            changed: whenSliceWritten(action$, entityStoriesActions.editItem),
            until: orWithoutId(
              merge(whenSpaceEnds(action$), action$.pipe(isOfType([updateFilters, removeAll]))),
            ),
            loading: stateLoading,
            results: ({ data: stories, meta }, succeed) => {
              const next = metaToPaging(meta);
              return [
                ...storiesUtils.extractNormalizedStoriesActions(stories),
                succeed({ items: stories.map(({ id }) => ({ id })), paging: next }),
                // Every later page tells where the one before it starts, so that only the way on counts.
                stateLoaded(!next.cursor.after),
              ];
            },
          },
        )(action),
      ),
    ),

  updateFilters: (action$: Action$) =>
    action$.pipe(
      isOfType(updateFilters),
      map(({ payload: { spaceId } }) => fetchItems(spaceId)),
    ),
};
