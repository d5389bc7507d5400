import { map, type Observable } from 'rxjs';
import { serviceSettings } from '@/platform/settings/serviceSettings';
import { AbstractModelApiService } from './http/AbstractModelApiService';
import { type Data, toData, toItems } from './http/toData';

/** Something found on a network: a page, a user, a place, a playlist. */
interface NetworkItem {
  id: string;
  name: string;
  username?: string;
  picture?: string;
}

interface FacebookProfile {
  is_eligible_for_branded_content?: boolean;
}

export class FacebookApiService extends AbstractModelApiService {
  getProfile(id: string) {
    return this.api.get<FacebookProfile>('/v1/facebook/{id}/profile', { id });
  }

  /** Whether the page may publish branded content. */
  getProfilePermission(id: string) {
    return this.getProfile(id).pipe(map((profile) => profile.is_eligible_for_branded_content));
  }

  adSearch(spaceId: string, type: string, q: string, locationType?: string) {
    const query = { type, q, ...(locationType && { location_type: locationType }) };
    return this.api
      .get<Data<unknown[]>>('/v1/spaces/{spaceId}/facebook_search', { spaceId }, query)
      .pipe(toItems());
  }

  pageSearch(spaceId: string, q: string, hasLocation = false) {
    const path = '/v1/spaces/{spaceId}/facebook_page_search';
    return this.api.get<Data<NetworkItem[]>>(path, { spaceId }, { q, hasLocation }).pipe(toItems());
  }
}

export class LinkedInApiService extends AbstractModelApiService {
  search(spaceId: string, type: string, q: string) {
    return this.api
      .get<Data<unknown[]>>('/v1/spaces/{spaceId}/linkedin_search', { spaceId }, { type, q })
      .pipe(toItems());
  }

  companySearch(spaceId: string, q: string, channel = '') {
    return this.api
      .get<Data<unknown[]>>('/v1/spaces/{spaceId}/linkedin_search_companies', { spaceId }, { q, channel })
      .pipe(toItems());
  }

  getAudienceCount(spaceId: string, targeting: object) {
    const path = '/v1/spaces/{spaceId}/linkedin_targeting/audience_count';
    return this.api.post<Data<unknown>>(path, { spaceId }, { ...targeting }).pipe(toData());
  }
}

export class TwitterApiService extends AbstractModelApiService {
  search(spaceId: string, q: string) {
    return this.searchLocation(spaceId, q);
  }

  /** Gives the answer as it comes: the places themselves, or a record that holds them. */
  searchLocation(spaceId: string, q: string) {
    const path = '/v1/spaces/{spaceId}/twitter_geo_search';
    return this.api.get<NetworkItem[] | Data<NetworkItem[]>>(path, { spaceId }, { q });
  }

  searchUser(spaceId: string, q: string) {
    return this.api
      .get<Data<NetworkItem[]>>('/v1/spaces/{spaceId}/twitter_user_search', { spaceId }, { q })
      .pipe(toItems());
  }

  /** Asks the network itself, in a way that only web pages can. */
  searchHashtag(tag: string): Observable<unknown> {
    // The network reads this older kind of escaping.
    const q = escape(`#${tag}`);
    const query = `count=10&filters=true&result_type=hashtags&src=COMPOSE&q=${q}`;
    const url = `https://${serviceSettings.TYPEAHEAD_HOST}/i/search/typeahead.json?${query}`;
    return this.api.jsonp(url, 'callback');
  }
}

export class YoutubeApiService extends AbstractModelApiService {
  getCategories(socialProfileId: string) {
    return this.api
      .get<Data<NetworkItem[]>>('/v1/youtube/{socialProfileId}/video_categories', { socialProfileId })
      .pipe(toItems());
  }

  getPlaylists(socialProfileId: string) {
    return this.api
      .get<Data<NetworkItem[]>>('/v1/youtube/{socialProfileId}/playlists', { socialProfileId })
      .pipe(toItems());
  }
}

export class AppStoreApiService extends AbstractModelApiService {
  getApps(spaceId: string, credentials: object) {
    const path = '/v1/spaces/{spaceId}/appstore_credentials_list_apps';
    return this.api.post<Data<unknown[]>>(path, { spaceId }, credentials).pipe(toItems());
  }
}

interface InstagramSponsor {
  id: string;
  username: string;
  profilePicture?: string;
}

export class InstagramApiService extends AbstractModelApiService {
  getCollaborationInvites(channelId: string) {
    return this.api
      .get<Data<unknown[]>>('/v1/channels/{channelId}/instagram_collaboration_invitees', { channelId })
      .pipe(toItems());
  }

  respondToCollaborationInvite(channelId: string, answer: object) {
    const path = '/v1/channels/{channelId}/instagram_collaboration_invitees';
    return this.api.post<unknown>(path, { channelId }, answer);
  }

  productSearch(spaceId: string, q: string | null | undefined, channel: string) {
    return this.api
      .get<Data<unknown[]>>('/v1/spaces/{spaceId}/instagram_product_search', { spaceId }, { q, channel })
      .pipe(toItems());
  }

  brandedContentSponsorsSearch(channel: string, q: string) {
    const path = '/v1/channels/{channel}/instagram_branded_content_sponsors_search';
    return this.api.get<Data<InstagramSponsor[]>>(path, { channel }, { q }).pipe(toItems());
  }
}

export class AdAccountApiService extends AbstractModelApiService {
  getAdAccounts(spaceId: string) {
    return this.api.get<Data<unknown[]>>('/v1/spaces/{spaceId}/ad_accounts', { spaceId }).pipe(toItems());
  }

  getById(adAccountId: string) {
    return this.api.get<unknown>('/v1/ad_accounts/{adAccountId}', { adAccountId });
  }

  getAdAccountsFromOauthToken(spaceId: string, network: string) {
    const path = '/v1/spaces/{spaceId}/{network}_ad_accounts_from_token';
    return this.api.get<Data<unknown[]>>(path, { spaceId, network }).pipe(toItems());
  }

  add(spaceId: string, body: object, network: string) {
    const path = '/v1/spaces/{spaceId}/{network}_ad_accounts_from_token';
    return this.api.post<unknown>(path, { spaceId, network }, body);
  }

  update(account: { id: string }, network: string) {
    const path = '/v1/{network}_ad_accounts/{addAccountId}';
    return this.api.put<unknown>(path, { network, addAccountId: account.id }, { ...account });
  }

  delete(adAccountId: string) {
    return this.api.delete<unknown>('/v1/ad_accounts/{adAccountId}', { adAccountId });
  }
}

/** Web analytics. `kind` is the kind of account. */
export class AnalyticsPropertyApiService extends AbstractModelApiService {
  getAccountsFromToken(spaceId: string, kind: string) {
    return this.api
      .get<Data<unknown[]>>(`/v1/spaces/{spaceId}/${kind}_from_token`, { spaceId })
      .pipe(toItems());
  }

  addAccount(spaceId: string, id: string, kind: string) {
    return this.api.post<unknown>(`/v1/spaces/{spaceId}/${kind}_from_token`, { spaceId }, { id });
  }

  list(spaceId: string, service?: string) {
    return this.api
      .get<Data<unknown[]>>('/v1/spaces/{spaceId}/analytics_properties', { spaceId }, { service })
      .pipe(toItems());
  }

  update(id: string, property: object) {
    return this.api.put<unknown>('/v1/analytics_properties/{id}', { id }, property);
  }

  remove(id: string) {
    return this.api.delete<unknown>('/v1/analytics_properties/{id}', { id });
  }
}

export const SOCIAL_NETWORK_SERVICES = [
  FacebookApiService,
  LinkedInApiService,
  TwitterApiService,
  YoutubeApiService,
  AppStoreApiService,
  InstagramApiService,
  AdAccountApiService,
  AnalyticsPropertyApiService,
];
