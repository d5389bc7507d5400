import type { UrlShortnerDomain } from '@/shared/records/urlShortnerDomain';
import { BaseEntitySelectors } from '@/store/core/selectors';

export class UrlShortnerDomainsSelectors extends BaseEntitySelectors<UrlShortnerDomain> {}
