import type { FieldFilterGroup } from '@/shared/records/fieldFilter';
import type { Story } from '@/shared/records/story';
import type { Tag, Tagging } from '@/shared/records/tag';
import type { Watcher } from '@/shared/records/watcher';
import { AbstractModelApiService } from './http/AbstractModelApiService';
import type { ApiListResponse } from './http/ApiListResponse';
import { type Data, toData, toItems } from './http/toData';

export class CommonApiService extends AbstractModelApiService {
  getCommonCountryByQ(q: string) {
    return this.api.get<Data<unknown[]>>('/country', undefined, q ? { q } : undefined).pipe(toItems());
  }
}

/** What members attach to any record (a post, a conversation, a contact...), named by the record's id. */
export class EntityApiService extends AbstractModelApiService {
  getEntityReference(entityId: string) {
    return this.api.get<unknown>('/v1/entity/{entityId}', { entityId });
  }

  getTags(entityRef: string) {
    return this.api.get<Data<Tagging[]>>('/v1/entity/{entityRef}/tags', { entityRef }).pipe(toItems());
  }

  /** Takes the ids of all tags that the record is to carry. */
  updateTags(entityRef: string, tags: string[]) {
    return this.api
      .post<Data<Tagging[]>>('/v1/entity/{entityRef}/tags', { entityRef }, { tags })
      .pipe(toItems());
  }

  getWatchers(entityRef: string) {
    return this.api.get<Watcher[]>('/v1/entity/{entityRef}/watchers', { entityRef });
  }

  /** Takes the complete list. */
  updateWatchers(entityRef: string, watchers: Watcher[]) {
    return this.api.post<Watcher[]>('/v1/entity/{entityRef}/watchers', { entityRef }, { watchers });
  }

  getEntityStory(entityRef: string, story: string) {
    return this.api.get<Story>('/v1/entity/{entityRef}/stories/{story}', { entityRef, story });
  }

  createStory(entityRef: string, story: object) {
    return this.api.post<Story>('/v1/entity/{entityRef}/stories', { entityRef }, story);
  }

  getEntityStories(entityRef: string) {
    return this.api
      .get<Data<Story[]>>('/v1/entity/{entityRef}/stories?limit=200', { entityRef })
      .pipe(toItems());
  }

  deleteStory(story: string) {
    return this.api.delete<unknown>('/v1/stories/{story}', { story });
  }

  editStory(id: string, text: string) {
    return this.api.put<Story>('/v1/stories/{id}', { id }, { text });
  }

  markExternal(story: string, external: boolean) {
    return this.api.put<unknown>('/v1/stories/{story}', { story }, { external });
  }

  getSpaceStories(spaceId: string, filters: unknown, paging?: { cursor?: { after?: string } }) {
    const body = { ...(paging?.cursor && { after: paging.cursor.after }), filters };
    return this.api.post<ApiListResponse<Story>>('/v1/spaces/{spaceId}/stories', { spaceId }, body);
  }

  getReactions(entityId: string) {
    return this.api.get<unknown[]>('/v1/entity/{entityId}/reactions', { entityId });
  }

  createReaction(entityId: string, reaction: object) {
    return this.api.post<unknown[]>('/v1/entity/{entityId}/reactions', { entityId }, reaction);
  }

  deleteReaction(entityId: string, reaction: object) {
    return this.api.delete<unknown[]>('/v1/entity/{entityId}/reactions', { entityId }, reaction);
  }

  /** Gives the stories of each entity under its id. */
  getBulkEntityStories(entityIds: string[]) {
    return this.api
      .post<Data<Record<string, Story[]>>>('/v1/stories_query', undefined, { entityIds })
      .pipe(toData());
  }
}

const FILTER_VERSION = { v: 2 };

/** The fields by which lists can be filtered. */
export class FilterApiService extends AbstractModelApiService {
  getReportFieldFilters(reportId: string) {
    return this.fetchFilters('/v1/reports/{reportId}/available_filters', { reportId });
  }

  getSectionFieldFilters(sectionId: string) {
    return this.fetchFilters('/v1/sections/{sectionId}/available_filters', { sectionId });
  }

  getProjectFieldFilters(spaceId: string) {
    return this.fetchFilters('/v1/spaces/{spaceId}/project_available_filters', { spaceId });
  }

  getAssetManagerFieldFilters(spaceId: string) {
    return this.fetchFilters('/v1/spaces/{spaceId}/asset_available_filters', { spaceId });
  }

  getContactFieldFilters(spaceId: string) {
    return this.fetchFilters('/v1/spaces/{spaceId}/contact_available_filters', { spaceId });
  }

  getStoryFieldFilters(spaceId: string) {
    return this.fetchFilters('/v1/spaces/{spaceId}/story_available_filters', { spaceId });
  }

  getInboundMessageListFieldFilters(spaceId: string) {
    return this.fetchFilters('/v1/spaces/{spaceId}/inbound_message_list_available_filters', { spaceId });
  }

  fetchHelpers() {
    return this.api.get<Data<unknown>>('/v1/filters/helpers').pipe(toData());
  }

  fieldFilterValues(spaceId: string, fieldName: string, value?: string, fieldContext?: string) {
    const body = { ...(fieldContext && { fieldContext }), ...(value && { value }) };
    return this.api
      .post<Data<unknown[]>>('/v1/spaces/{spaceId}/field_values/{fieldName}', { spaceId, fieldName }, body)
      .pipe(toItems());
  }

  fieldFilters(spaceId: string, entityType: string) {
    return this.fetchFilters('/v1/spaces/{spaceId}/{entityType}', { spaceId, entityType });
  }

  getRulesFieldFilters(spaceId: string, type: string) {
    return this.fetchFilters('/v1/spaces/{spaceId}/rule_available_filters', { spaceId }, { type });
  }

  private fetchFilters(path: string, pathParams: Record<string, string>, query?: object) {
    return this.api
      .get<Data<FieldFilterGroup[]>>(path, pathParams, { ...query, ...FILTER_VERSION })
      .pipe(toItems());
  }
}

export class PageIconApiService extends AbstractModelApiService {
  getAllIcons() {
    return this.api.get<unknown>('/v1/icons_all');
  }
}

/** What a web page offers for a post that links to it. */
interface ScrapedPage {
  additionalImages?: { url: string }[];
}

export class ScrapperApiService extends AbstractModelApiService {
  getScrapperByUrl(url: string, additionalImages = false) {
    const query = { url, additionalImages: String(additionalImages) };
    return this.api.get<ScrapedPage>('/scrapper', undefined, query);
  }
}

export class TagApiService extends AbstractModelApiService {
  createTag(organization: string, tag: Partial<Tag>) {
    return this.api.post<Tag>('/v1/organizations/{organization}/tags', { organization }, tag);
  }

  getTags(organization: string) {
    return this.api
      .get<Data<Tag[]>>('/v1/organizations/{organization}/tags', { organization })
      .pipe(toItems());
  }

  getTagFromTagId(tagId: string) {
    return this.api.get<Tag>('/v1/tags/{tagId}', { tagId });
  }

  updateTag(tagId: string, changes: Partial<Tag>) {
    return this.api.put<Tag>('/v1/tags/{tagId}', { tagId }, changes);
  }

  createTagBulkImportPreview(organization: string, body: object) {
    const path = '/v1/organizations/{organization}/tag_bulk_import/preview';
    return this.api.post<unknown>(path, { organization }, body);
  }

  createTagBulkImport(organization: string, body: { tags: Partial<Tag>[] }) {
    const path = '/v1/organizations/{organization}/tag_bulk_import';
    return this.api.post<Data<Tag[]>>(path, { organization }, body).pipe(toItems());
  }
}

export class TimezoneApiService extends AbstractModelApiService {
  getTimezones() {
    return this.api.get<Data<unknown[]>>('/timezones', undefined, { asOptions: true }).pipe(toItems());
  }
}

export class TranslateApiService extends AbstractModelApiService {
  getTranslateByText(text: string) {
    return this.api.post<{ translatedText: string }>('/v1/translate', undefined, { text });
  }
}

export const COMMON_SERVICES = [
  CommonApiService,
  EntityApiService,
  FilterApiService,
  PageIconApiService,
  ScrapperApiService,
  TagApiService,
  TimezoneApiService,
  TranslateApiService,
];
