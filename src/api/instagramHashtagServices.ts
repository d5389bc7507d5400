import { AbstractModelApiService } from './http/AbstractModelApiService';
import { type Data, toItems } from './http/toData';

/** Hashtags that a space follows. */
export class InstagramHashtagApiService extends AbstractModelApiService {
  delete(instagramHashtagKeywordId: string) {
    const path = '/v1/instagram_hashtag_keywords/{instagramHashtagKeywordId}';
    return this.api.delete<unknown>(path, { instagramHashtagKeywordId });
  }

  create(spaceId: string, keyword: object) {
    return this.api.post<unknown>('/v1/spaces/{spaceId}/instagram_hashtag_keywords', { spaceId }, keyword);
  }

  getHashtags(spaceId: string) {
    return this.api
      .get<Data<unknown[]>>('/v1/spaces/{spaceId}/instagram_hashtag_keywords', { spaceId })
      .pipe(toItems());
  }
}

export const INSTAGRAM_HASHTAG_SERVICES = [InstagramHashtagApiService];
