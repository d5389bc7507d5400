import type { CompetitorConstants } from '@/shared/constants/CompetitorConstants';
import { AbstractModelApiService } from './http/AbstractModelApiService';
import { type Data, toItems } from './http/toData';

type CompetitorNetwork = (typeof CompetitorConstants.SUPPORTED_COMPETITOR_NETWORKS)[number];

/** Channels of others, watched for comparison. */
export class CompetitorChannelApiService extends AbstractModelApiService {
  search(spaceId: string, network: CompetitorNetwork, q: string) {
    const path = '/v1/spaces/{spaceId}/competitor_channels_search/{network}';
    return this.api.get<Data<unknown[]>>(path, { spaceId, network }, { q }).pipe(toItems());
  }

  fetchItems(spaceId: string) {
    return this.api
      .get<Data<unknown[]>>('/v1/spaces/{spaceId}/competitor_channels', { spaceId })
      .pipe(toItems());
  }

  add(spaceId: string, channel: object) {
    return this.api.post<unknown>('/v1/spaces/{spaceId}/competitor_channels', { spaceId }, channel);
  }

  update(id: string, changes: object) {
    return this.api.put<unknown>('/v1/competitor_channels/{id}', { id }, changes);
  }

  delete(id: string) {
    return this.api.delete<unknown>('/v1/competitor_channels/{id}', { id });
  }
}

export const COMPETITOR_CHANNEL_SERVICES = [CompetitorChannelApiService];
