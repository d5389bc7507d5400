import { filter, map, type Observable } from 'rxjs';
import type { SpaceApiService } from '@/api/spaceServices';
import { isActionOf } from '@/store/core/actions';
import { whenSpaceEnds, withCurrentId } from '@/store/core/lifetimes';
import type { Action$ } from '@/store/core/operators';
import { readList } from '@/store/core/requests';
import { urlShortnerDomainsActions } from './actions';
import type { UrlShortnerDomainsState } from './reducer';

const { fetchActiveSpaceItems, fetchItems } = urlShortnerDomainsActions;

export const urlShortnerDomainsEpics = {
  fetchItems: (action$: Action$, state$: Observable<UrlShortnerDomainsState>, spaceApi: SpaceApiService) => {
    const ofSpaces$ = action$.pipe(
      filter((action) => !isActionOf(fetchItems, action) || Boolean(action.payload.spaceId)),
    );
    return readList(
      ofSpaces$,
      state$,
      urlShortnerDomainsActions,
      ({ payload: { spaceId } }) => spaceApi.getShortenDomains(spaceId),
      { until: whenSpaceEnds(action$) },
    );
  },

  fetchActiveSpaceItems: (action$: Action$, spaceId$: Observable<string | undefined>) =>
    withCurrentId(action$, fetchActiveSpaceItems, spaceId$).pipe(
      map(([action, spaceId]) => fetchItems({ spaceId }, action)),
    ),
};
