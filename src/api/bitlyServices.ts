import { AbstractModelApiService } from './http/AbstractModelApiService';
import { type Data, toItems } from './http/toData';

/** Domains of their own under which a space's links are shortened. */
export class BitlyBrandedDomainApiService extends AbstractModelApiService {
  getDomains(spaceId: string) {
    return this.api
      .get<Data<unknown[]>>('/v1/spaces/{spaceId}/bitly_branded_domains', { spaceId }, {})
      .pipe(toItems());
  }

  add(spaceId: string, domain: object) {
    return this.api.post<unknown>('/v1/spaces/{spaceId}/bitly_branded_domains', { spaceId }, domain);
  }

  remove(brandedDomainId: string) {
    return this.api.delete<unknown>('/v1/bitly_branded_domains/{brandedDomainId}', { brandedDomainId });
  }
}

export class BitlyUserApiService extends AbstractModelApiService {
  getUsers(spaceId: string) {
    return this.api.get<Data<unknown[]>>('/v1/spaces/{spaceId}/bitly_users', { spaceId }, {}).pipe(toItems());
  }

  remove(spaceId: string, bitlyUserId: string) {
    const path = '/v1/spaces/{spaceId}/bitly_users/{bitlyUserId}';
    return this.api.delete<unknown>(path, { spaceId, bitlyUserId });
  }
}

export const BITLY_SERVICES = [BitlyBrandedDomainApiService, BitlyUserApiService];
