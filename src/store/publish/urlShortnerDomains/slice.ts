import { map } from 'rxjs';
import { SpaceApiService } from '@/api/spaceServices';
import type { UrlShortnerDomain } from '@/shared/records/urlShortnerDomain';
import { createEntityAdapter } from '@/store/core/entityAdapter';
import type { EpicBindings } from '@/store/core/epicMiddleware';
import { currentSpaceId$ } from '@/store/core/operators';
import { urlShortnerDomainsEpics } from './epics';
import { createUrlShortnerDomainsReducer, type UrlShortnerDomainsState } from './reducer';
import { UrlShortnerDomainsSelectors } from './selectors';

declare module '@/store/core/rootState' {
  interface RootState {
    urlShortnerDomain: UrlShortnerDomainsState;
  }
}

export const urlShortnerDomainsAdapter = createEntityAdapter<UrlShortnerDomain>({
  selectId: ({ id }) => id,
  sortComparer: false,
});

const initialState: UrlShortnerDomainsState = urlShortnerDomainsAdapter.getInitialState({
  loading: false,
  loaded: false,
});

export const urlShortnerDomainsReducer = createUrlShortnerDomainsReducer(
  initialState,
  urlShortnerDomainsAdapter,
);

export const urlShortnerDomainsSelectors = new UrlShortnerDomainsSelectors(
  (state) => state.urlShortnerDomain,
);

export const urlShortnerDomainsEpicBindings = {
  fetchItems: (action$, state$, { ApiContainer }) =>
    urlShortnerDomainsEpics.fetchItems(
      action$,
      state$.pipe(map(urlShortnerDomainsSelectors.state)),
      ApiContainer.get(SpaceApiService),
    ),
  fetchActiveSpaceItems: (action$, state$) =>
    urlShortnerDomainsEpics.fetchActiveSpaceItems(action$, currentSpaceId$(state$)),
} satisfies EpicBindings;
