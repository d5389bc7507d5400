import { filter, forkJoin, mergeMap, type Observable, take, withLatestFrom } from 'rxjs';
import type { SpaceApiService } from '@/api/spaceServices';
import { whenNotAwaited } from '@/store/core/lifetimes';
import { type Action$, isOfType } from '@/store/core/operators';
import { readEach } from '@/store/core/requests';
import { spacesActions } from '@/store/workspace/spaces/actions';
import { spaceContextsActions } from './actions';
import { isAwaited, type SpaceContextsState } from './reducer';

const { fetchContext, refetchAll } = spaceContextsActions;

export const spaceContextsEpics = {
  fetchContext: (action$: Action$, state$: Observable<SpaceContextsState>, spaceApi: SpaceApiService) =>
    readEach(
      action$,
      fetchContext,
      ({ payload: { spaceId } }) =>
        forkJoin({
          membership: spaceApi.getSpaceMembership(spaceId).pipe(take(1)),
          settings: spaceApi.getSpaceSettings(spaceId).pipe(take(1)),
          profilePermissions: spaceApi.getProfilePublishPermissions(spaceId).pipe(take(1)),
        }),
      {
        changed: ({ payload: { spaceId } }) =>
          action$.pipe(
            isOfType(spacesActions.updateSettings.success),
            filter(({ meta }) => meta?.payload?.spaceId === spaceId),
          ),
        until: whenNotAwaited(state$, isAwaited),
      },
    ),

  refetchAll: (action$: Action$, state$: Observable<SpaceContextsState>) =>
    action$.pipe(
      isOfType(refetchAll),
      withLatestFrom(state$),
      mergeMap(([, { contexts, organizationId }]) => {
        if (!organizationId) return [];
        return Object.values(contexts)
          .filter(({ error, loaded, loading }) => !loading && (loaded || error))
          .map(({ spaceId }) => fetchContext({ organizationId, spaceId, refetch: true }));
      }),
    ),
};
