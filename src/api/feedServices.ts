import type { PublishFeedItem } from '@/shared/records/publishFeedItem';
import { AbstractModelApiService } from './http/AbstractModelApiService';
import { type Data, toItems } from './http/toData';

/** Content feeds of a space. */
export class FeedSourceApiService extends AbstractModelApiService {
  add(spaceId: string, source: object) {
    return this.api.post<unknown>('/v1/spaces/{spaceId}/feed_sources', { spaceId }, source);
  }

  getFeedById(id: string) {
    return this.api.get<PublishFeedItem>('/v1/publish_feed_items/{id}', { id });
  }

  getItems(spaceId: string, feedSourceId?: string) {
    const query = feedSourceId ? { feedSourceId } : undefined;
    return this.api
      .get<Data<PublishFeedItem[]>>('/v1/spaces/{spaceId}/publish_feed_items', { spaceId }, query)
      .pipe(toItems());
  }

  getSources(spaceId: string) {
    return this.api.get<Data<unknown[]>>('/v1/spaces/{spaceId}/feed_sources', { spaceId }).pipe(toItems());
  }

  removeItem(feedItemId: string) {
    return this.api.delete<unknown>('/v1/publish_feed_items/{feedItemId}', { feedItemId });
  }

  remove(feedId: string) {
    return this.api.delete<unknown>('/v1/feed_sources/{feedId}', { feedId });
  }
}

export const FEEDS_SERVICES = [FeedSourceApiService];
