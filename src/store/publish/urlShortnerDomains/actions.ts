import type { UrlShortnerDomain } from '@/shared/records/urlShortnerDomain';
import {
  createActionFactory,
  entityActionsBuilder,
  requestActions,
  type StoreAction,
} from '@/store/core/actions';

export const urlShortnerDomainsActions = {
  ...entityActionsBuilder('@urlShortnerDomains')<UrlShortnerDomain>(),

  fetchActiveSpaceItems: createActionFactory('@urlShortnerDomains/fetchActiveSpaceItems')(),
  ...requestActions('@urlShortnerDomains/fetchItems')<
    { spaceId: string },
    UrlShortnerDomain[],
    { meta: StoreAction | undefined }
  >(),
};

export default urlShortnerDomainsActions;
