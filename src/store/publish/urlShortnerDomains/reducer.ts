import type { UrlShortnerDomain } from '@/shared/records/urlShortnerDomain';
import { spaceEndActions } from '@/store/core/contextActions';
import type { EntityAdapter, EntityState } from '@/store/core/entityAdapter';
import { createEntityReducer } from '@/store/core/reducers';
import { urlShortnerDomainsActions } from './actions';

export type UrlShortnerDomainsState = EntityState<UrlShortnerDomain>;

export const createUrlShortnerDomainsReducer = (
  initialState: UrlShortnerDomainsState,
  adapter: EntityAdapter<UrlShortnerDomain>,
) =>
  createEntityReducer(initialState, adapter, urlShortnerDomainsActions)
    .handleAction(urlShortnerDomainsActions.fetchItems.success, (state, { payload }) =>
      adapter.setAll(payload, state),
    )
    .handleAction(spaceEndActions, () => initialState);
