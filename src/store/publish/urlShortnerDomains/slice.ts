import { SpaceApiService } from '@/api/spaceServices';
import type { UrlShortnerDomain } from '@/shared/records/urlShortnerDomain';
import { bindEpic, service, watch } from '@/store/core/bindEpic';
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

export const urlShortnerDomainsAdapter = createEntityAdapter<UrlShortnerDomain>();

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
  fetchItems: bindEpic(
    urlShortnerDomainsEpics.fetchItems,
    watch(urlShortnerDomainsSelectors.state),
    service(SpaceApiService),
  ),
  fetchActiveSpaceItems: bindEpic(urlShortnerDomainsEpics.fetchActiveSpaceItems, currentSpaceId$),
} satisfies EpicBindings;
