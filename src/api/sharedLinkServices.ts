import { map } from 'rxjs';
import type { Asset, AssetFolder } from '@/shared/records/asset';
import type { CalendarEvent } from '@/shared/records/calendarEvent';
import type { Conversation } from '@/shared/records/conversation';
import type { MediaEntity } from '@/shared/records/media';
import type { AssociatedMessage } from '@/shared/records/message';
import type { PostGroup } from '@/shared/records/postGroup';
import type { ProjectSection } from '@/shared/records/project';
import type { PublishPost } from '@/shared/records/publishPost';
import type { Report, ReportWidget, StatusUpdate } from '@/shared/records/report';
import type { SharedLink, SharedLinkType } from '@/shared/records/sharedLink';
import type { Story } from '@/shared/records/story';
import type { ThreadPageRequest } from './engageServices';
import { AbstractModelApiService } from './http/AbstractModelApiService';
import type { ApiListResponse } from './http/ApiListResponse';
import { HTTP_FORBIDDEN, HTTP_NOT_FOUND, HTTP_TOO_MANY_REQUESTS } from './http/HttpApiService';
import type { ApiRequestOptions } from './http/MobileApiService';
import { HANDLES_ALL, HANDLES_NOT_FOUND } from './http/requestOptions';
import { type Data, toData, toItems } from './http/toData';
import { toPathSegment } from './http/toPathSegment';
import type { MediaCredentials, MediaCredentialsRequest } from './mediaServices';
import type { BulkApproveAnswer, PostGroupMutationAnswer } from './publishServices';
import type { WidgetInsightsQuery } from './reportServices';

const HANDLES_HIDDEN = { handledErrorStatuses: [HTTP_FORBIDDEN, HTTP_NOT_FOUND] };

/** A comment on its way. */
export interface NewStory {
  text?: string;
  medias?: unknown[];
  [field: string]: unknown;
}

/** The comments on a post group know these two fields only. */
const toPostGroupStory = ({ text, medias }: NewStory) => ({ text, medias });

/** A page that outsiders open to connect their own channels. */
export class ChannelManageApiService extends AbstractModelApiService {
  getProfiles(sharedLinkId: string) {
    return this.api
      .get<{ channelManage: unknown }>('/shared_link/channel_manage/{sharedLinkId}', { sharedLinkId })
      .pipe(map(({ channelManage }) => channelManage));
  }

  getProfilesFromOauthToken(sharedLinkId: string, socialNetwork: string) {
    const path = '/shared_link/{sharedLinkId}/{socialNetwork}_channels_from_token';
    return this.api.get<unknown>(path, { sharedLinkId, socialNetwork });
  }

  addProfileFromToken(sharedLinkId: string, socialNetwork: string, channels: object) {
    const path = '/shared_link/{sharedLinkId}/{socialNetwork}_channels_from_token';
    return this.api.post<unknown>(path, { sharedLinkId, socialNetwork }, channels);
  }
}

/** What outsiders upload: through a link, or to a record that they were asked to review. */
export class ExternalMediaApiService extends AbstractModelApiService {
  createSharedLinkCredentials(sharedLinkId: string, request: MediaCredentialsRequest) {
    const path = '/shared_link/{sharedLinkId}/media_credentials';
    return this.api.post<MediaCredentials>(path, { sharedLinkId }, request);
  }

  registerSharedLinkMedia(sharedLinkId: string, { media }: Pick<MediaCredentials, 'media'>) {
    return this.api.post<MediaEntity>('/shared_link/{sharedLinkId}/medias', { sharedLinkId }, { ...media });
  }

  createEntityCredentials(entityId: string, request: MediaCredentialsRequest) {
    const path = '/external_user/entity/{entityId}/media_credentials';
    return this.api.post<MediaCredentials>(path, { entityId }, request);
  }

  registerEntityMedia(entityId: string, { media }: Pick<MediaCredentials, 'media'>) {
    return this.api.post<MediaEntity>('/external_user/entity/{entityId}/medias', { entityId }, { ...media });
  }
}

/** What outsiders are asked to review and comment on. */
export class ExternalUserApiService extends AbstractModelApiService {
  getApprovalPosts() {
    return this.api.get<Data<PublishPost[]>>('/external_user/message_approvals').pipe(toItems());
  }

  getPost(postId: string) {
    const path = '/external_user/publish_posts/{postId}';
    return this.api.get<PublishPost>(path, { postId }, undefined, HANDLES_NOT_FOUND);
  }

  approvePost(postId: string) {
    return this.api.post<PublishPost>('/external_user/publish_posts/{postId}/approve', { postId });
  }

  rejectPost(postId: string, text: string) {
    return this.api.post<PublishPost>('/external_user/publish_posts/{postId}/reject', { postId }, { text });
  }

  bulkApprovePosts(body: object) {
    return this.api.post<BulkApproveAnswer>('/external_user/publish_posts_batch_approve', undefined, body);
  }

  getPostStories(postId: string) {
    const path = '/external_user/publish_posts/{postId}/stories?limit=200';
    return this.api.get<Data<Story[]>>(path, { postId }).pipe(toItems());
  }

  addPostStory(postId: string, story: NewStory) {
    const path = '/external_user/publish_posts/{postId}/stories';
    return this.api.post<Story>(path, { postId }, { ...story, external: true });
  }

  getPostGroup(postGroupId: string) {
    const path = '/external_user/post_groups/{postGroupId}';
    return this.api.get<PostGroup>(path, { postGroupId }, undefined, HANDLES_HIDDEN);
  }

  getPostGroupPosts(postGroupId: string) {
    const path = '/external_user/post_groups/{postGroupId}/posts';
    return this.api
      .get<Data<PublishPost[]>>(path, { postGroupId }, undefined, HANDLES_HIDDEN)
      .pipe(toItems());
  }

  getPostGroupStories(postGroupId: string) {
    const path = '/external_user/post_groups/{postGroupId}/stories';
    return this.api.get<Data<Story[]>>(path, { postGroupId }, undefined, HANDLES_HIDDEN).pipe(toItems());
  }

  addPostGroupStory(postGroupId: string, story: NewStory) {
    const path = '/external_user/post_groups/{postGroupId}/stories';
    return this.api.post<Story>(path, { postGroupId }, toPostGroupStory(story));
  }

  approvePostGroup(postGroupId: string) {
    const path = '/external_user/post_groups/{postGroupId}/approve_all';
    return this.api.post<PostGroupMutationAnswer>(path, { postGroupId });
  }

  rejectPostGroup(postGroupId: string, rejection: object) {
    const path = '/external_user/post_groups/{postGroupId}/reject';
    return this.api.post<PostGroup>(path, { postGroupId }, rejection);
  }

  getStatusUpdate(updateId: string) {
    return this.api.get<StatusUpdate>('/external_user/status_updates/{updateId}', { updateId });
  }

  getStatusUpdateStories(updateId: string) {
    return this.api
      .get<Data<Story[]>>('/external_user/status_updates/{updateId}/stories', { updateId })
      .pipe(toItems());
  }

  addStatusUpdateStory(updateId: string, story: NewStory) {
    return this.api.post<Story>('/external_user/status_updates/{updateId}/stories', { updateId }, story);
  }

  editStory(id: string, text: string) {
    return this.api.put<Story>('/external_user/stories/{id}', { id }, { text });
  }

  deleteStory(id: string) {
    return this.api.delete<unknown>('/external_user/stories/{id}', { id });
  }

  getEntityReference(entityId: string) {
    return this.api.get<unknown>('/external_user/entity/{entityId}', { entityId });
  }

  /** The links that the outsider may open. */
  getAllSharedLinksAccess() {
    return this.api.get<Data<unknown[]>>('/external_user/shared_links_access').pipe(toItems());
  }

  /** Gives the comments of each post under its id. */
  getBulkStories(postIds: string[]) {
    return this.api
      .post<Data<Record<string, Story[]>>>('/external_user/stories_query', undefined, { postIds })
      .pipe(toData());
  }

  getBulkSharedLinkStories(sharedLinkId: string, postIds: string[]) {
    const path = '/shared_link/{sharedLinkId}/stories_query';
    return this.api.post<Data<Record<string, Story[]>>>(path, { sharedLinkId }, { postIds }).pipe(toData());
  }
}

const LINK = '/shared_link/{type}/{sharedLinkId}';

const LINK_SEGMENTS = {
  publishPost: 'publish_post',
  publishCalendar: 'publish_calendar',
  project: 'project',
  postGroup: 'post_group',
} as const satisfies Partial<Record<SharedLinkType, string>>;

type LinkOf<Type extends keyof typeof LINK_SEGMENTS> = { type: Type };

/** A post behind a link. A link to the post itself needs no id. */
type SharedPostTarget = LinkOf<'publishPost' | 'publishCalendar' | 'project'> & { postId?: string };

/** A post group behind a link. A link to the group itself needs no id. */
type SharedPostGroupTarget = LinkOf<'postGroup' | 'publishCalendar' | 'project'> & {
  postGroupId?: string;
};

/** The events behind a link. Those of a project lie in a section. */
type SharedEventsTarget = LinkOf<'publishCalendar' | 'project'> & { sectionId?: string };

const toLinkParams = <Target extends LinkOf<keyof typeof LINK_SEGMENTS>>(
  sharedLinkId: string,
  target: Target,
) => ({ ...target, type: LINK_SEGMENTS[target.type], sharedLinkId });

const getPostPath = ({ type }: SharedPostTarget) =>
  type === 'publishPost' ? LINK : `${LINK}/posts/{postId}`;

const getPostGroupPath = ({ type }: SharedPostGroupTarget) =>
  type === 'postGroup' ? LINK : `${LINK}/post_groups/{postGroupId}`;

const getEventsPath = ({ type }: SharedEventsTarget) =>
  type === 'project' ? `${LINK}/section/{sectionId}` : LINK;

/** A project as outsiders see it. Further fields are kept as the server sends them. */
export interface SharedProjectDetails {
  /** The lowest weight comes first. */
  sections: ProjectSection[];
  /** Megabytes that outsiders may upload, and how many are left. */
  upload?: { maxMb?: number; remainingMb?: number };
}

/** Posts, groups and events that outsiders see through a link to them, to a calendar or to a project. */
export class SharedLinkCalendarApiService extends AbstractModelApiService {
  getCalendarDetails(sharedLinkId: string) {
    return this.api.get<Record<string, unknown>>('/shared_link/publish_calendar/{sharedLinkId}', {
      sharedLinkId,
    });
  }

  getBoardDetails(sharedLinkId: string) {
    return this.api
      .get<Partial<SharedProjectDetails>>('/shared_link/project/{sharedLinkId}', { sharedLinkId })
      .pipe(
        map(
          ({ sections, ...details }): SharedProjectDetails => ({
            ...details,
            sections: [...(sections ?? [])].sort((a, b) => (a.weight ?? 0) - (b.weight ?? 0)),
          }),
        ),
      );
  }

  getCalendarPosts(sharedLinkId: string, query: object) {
    const path = '/shared_link/publish_calendar/{sharedLinkId}/posts_query';
    return this.api.post<ApiListResponse<PublishPost>>(path, { sharedLinkId }, query);
  }

  getBoardPosts(sharedLinkId: string, projectSectionId: string, query: object) {
    const path = '/shared_link/project/{sharedLinkId}/section/{projectSectionId}/posts_query';
    return this.api
      .post<Data<PublishPost[]>>(path, { sharedLinkId, projectSectionId }, query)
      .pipe(toItems());
  }

  getPost(sharedLinkId: string, target: SharedPostTarget) {
    return this.api.get<PublishPost>(getPostPath(target), toLinkParams(sharedLinkId, target));
  }

  getPostStories(sharedLinkId: string, target: SharedPostTarget) {
    return this.api
      .get<Data<Story[]>>(`${getPostPath(target)}/stories`, toLinkParams(sharedLinkId, target))
      .pipe(toItems());
  }

  addPostStory(sharedLinkId: string, target: SharedPostTarget, story: NewStory) {
    const path = `${getPostPath(target)}/stories`;
    return this.api.post<Story>(path, toLinkParams(sharedLinkId, target), story);
  }

  getPostGroup(sharedLinkId: string, target: SharedPostGroupTarget) {
    const pathParams = toLinkParams(sharedLinkId, target);
    return this.api.get<PostGroup>(getPostGroupPath(target), pathParams, undefined, HANDLES_HIDDEN);
  }

  getPostGroupPosts(sharedLinkId: string, target: SharedPostGroupTarget) {
    const path = `${getPostGroupPath(target)}/posts`;
    return this.api
      .get<Data<PublishPost[]>>(path, toLinkParams(sharedLinkId, target), undefined, HANDLES_HIDDEN)
      .pipe(toItems());
  }

  getPostGroupStories(sharedLinkId: string, target: SharedPostGroupTarget) {
    const path = `${getPostGroupPath(target)}/stories`;
    return this.api
      .get<Data<Story[]>>(path, toLinkParams(sharedLinkId, target), undefined, HANDLES_HIDDEN)
      .pipe(toItems());
  }

  addPostGroupStory(sharedLinkId: string, target: SharedPostGroupTarget, story: NewStory) {
    const path = `${getPostGroupPath(target)}/stories`;
    return this.api.post<Story>(path, toLinkParams(sharedLinkId, target), toPostGroupStory(story));
  }

  getCalendarEvents(sharedLinkId: string, target: SharedEventsTarget, query: object) {
    const path = `${getEventsPath(target)}/calendar_events_query`;
    const pathParams = toLinkParams(sharedLinkId, target);
    return this.api.post<ApiListResponse<CalendarEvent>>(path, pathParams, query);
  }

  getCalendarEvent(sharedLinkId: string, target: SharedEventsTarget, eventId: string) {
    const path = `${getEventsPath(target)}/calendar_events/{eventId}`;
    return this.api.get<CalendarEvent>(path, { ...toLinkParams(sharedLinkId, target), eventId });
  }

  getCalendarEventStories(sharedLinkId: string, eventId: string, type: SharedEventsTarget['type']) {
    const path = `${LINK}/calendar_events/{eventId}/stories`;
    return this.api
      .get<Data<Story[]>>(path, { ...toLinkParams(sharedLinkId, { type }), eventId })
      .pipe(toItems());
  }

  addCalendarEventStory(
    sharedLinkId: string,
    eventId: string,
    type: SharedEventsTarget['type'],
    story: NewStory,
  ) {
    const path = `${LINK}/calendar_events/{eventId}/stories`;
    return this.api.post<Story>(path, { ...toLinkParams(sharedLinkId, { type }), eventId }, story);
  }
}

const LINKED_SECTION = '/shared_link/project/{sharedLinkId}/section/{sectionId}';

/** The conversations in a section of a linked project. */
export class SharedLinkConversationApiService extends AbstractModelApiService {
  getSectionConversations(sharedLinkId: string, sectionId: string, query: object) {
    const path = `${LINKED_SECTION}/conversations`;
    const options = HANDLES_ALL;
    return this.api.post<ApiListResponse<Conversation>>(path, { sharedLinkId, sectionId }, query, options);
  }

  getSectionConversation(sharedLinkId: string, sectionId: string, conversationId: string) {
    const path = `${LINKED_SECTION}/conversations/{conversationId}`;
    const pathParams = { sharedLinkId, sectionId, conversationId };
    return this.api.get<Conversation>(path, pathParams, undefined, HANDLES_NOT_FOUND);
  }

  getSectionConversationMessages(
    sharedLinkId: string,
    sectionId: string,
    conversationId: string,
    page: ThreadPageRequest,
  ) {
    return this.api.post<ApiListResponse<AssociatedMessage>>(
      `${LINKED_SECTION}/conversations/{conversationId}/messages`,
      { sharedLinkId, sectionId, conversationId },
      page,
      HANDLES_NOT_FOUND,
    );
  }

  getConversationStories(
    sharedLinkId: string,
    sectionId: string,
    conversationId: string,
    page = { skip: 0, limit: 100 },
  ) {
    const path = `${LINKED_SECTION}/conversations/{conversationId}/stories`;
    return this.api
      .get<Data<Story[]>>(path, { sharedLinkId, sectionId, conversationId }, page, HANDLES_NOT_FOUND)
      .pipe(toItems());
  }

  /** Gives null when the service has kept no comment. */
  createConversationStory(sharedLinkId: string, sectionId: string, conversationId: string, story: NewStory) {
    const path = `${LINKED_SECTION}/conversations/{conversationId}/stories`;
    const options = { handledErrorStatuses: [HTTP_TOO_MANY_REQUESTS] };
    return this.api
      .post<Partial<Story> | null>(path, { sharedLinkId, sectionId, conversationId }, story, options)
      .pipe(map((answer) => (answer?.id ? (answer as Story) : null)));
  }
}

/** A page of assets. The first one also has the folders of the open folder and the way to it. */
export interface AssetListingPage extends ApiListResponse<Asset> {
  folders?: AssetFolder[];
  path?: AssetFolder[];
}

/** The assets in a section of a linked project. */
export class SharedLinkProjectAssetApiService extends AbstractModelApiService {
  getAssets(sharedLinkId: string, sectionId: string, query: object) {
    const path = `${LINKED_SECTION}/assets_query`;
    return this.api.post<AssetListingPage>(path, { sharedLinkId, sectionId }, query);
  }

  getAsset(sharedLinkId: string, sectionId: string, assetId: string) {
    return this.api.get<Asset>(`${LINKED_SECTION}/assets/{assetId}`, { sharedLinkId, sectionId, assetId });
  }

  createSectionAsset(sharedLinkId: string, sectionId: string, asset: object) {
    const path = `${LINKED_SECTION}/assets`;
    return this.api.post<Asset>(path, { sharedLinkId, sectionId }, asset, HANDLES_ALL);
  }

  deleteSectionAsset(sharedLinkId: string, sectionId: string, assetId: string) {
    const path = `${LINKED_SECTION}/assets/{assetId}`;
    return this.api.delete<unknown>(path, { sharedLinkId, sectionId, assetId });
  }

  getAssetStories(sharedLinkId: string, sectionId: string, assetId: string) {
    const path = `${LINKED_SECTION}/assets/{assetId}/stories`;
    return this.api.get<Data<Story[]>>(path, { sharedLinkId, sectionId, assetId }).pipe(toItems());
  }

  addAssetStory(sharedLinkId: string, sectionId: string, assetId: string, story: NewStory) {
    const path = `${LINKED_SECTION}/assets/{assetId}/stories`;
    return this.api.post<Story>(path, { sharedLinkId, sectionId, assetId }, story);
  }
}

export class SharedLinkProjectWidgetApiService extends AbstractModelApiService {
  getWidgets(sharedLinkId: string, sectionId: string) {
    const path = '/shared_link/project/{sharedLinkId}/sections/{sectionId}/widgets';
    return this.api.get<Data<ReportWidget[]>>(path, { sharedLinkId, sectionId }).pipe(toItems());
  }
}

export class SharedLinkProjectWidgetInsightsApiService extends AbstractModelApiService {
  widgetInsights(
    sharedLinkId: string,
    widgetId: string,
    query: WidgetInsightsQuery,
    options?: ApiRequestOptions,
  ) {
    const path = '/shared_link/project/{sharedLinkId}/widgets/{widgetId}/insights';
    return this.api.post<unknown>(path, { sharedLinkId, widgetId }, query, options);
  }
}

export class SharedLinkReportApiService extends AbstractModelApiService {
  getReport(sharedLinkId: string) {
    return this.api.get<Report>('/shared_link/reports/{sharedLinkId}', { sharedLinkId });
  }
}

export class SharedLinkReportInsightsApiService extends AbstractModelApiService {
  widgetInsights(
    sharedLinkId: string,
    widgetId: string,
    query: WidgetInsightsQuery,
    options?: ApiRequestOptions,
  ) {
    const path = '/shared_link/reports/{sharedLinkId}/widgets/{widgetId}/insights';
    return this.api.post<unknown>(path, { sharedLinkId, widgetId }, query, options);
  }
}

export class SharedLinkReportWidgetApiService extends AbstractModelApiService {
  getWidgets(sharedLinkId: string) {
    return this.api
      .get<Data<ReportWidget[]>>('/shared_link/reports/{sharedLinkId}/widgets', { sharedLinkId })
      .pipe(toItems());
  }
}

/** The updates posted in a linked report or project. */
export class SharedLinkStatusUpdateApiService extends AbstractModelApiService {
  getReportStatusUpdates(sharedLinkId: string, sectionId: string) {
    const path = '/shared_link/reports/{sharedLinkId}/section/{sectionId}/status_updates';
    return this.api.get<Data<StatusUpdate[]>>(path, { sharedLinkId, sectionId }).pipe(toItems());
  }

  getProjectStatusUpdates(sharedLinkId: string, sectionId: string) {
    const path = `${LINKED_SECTION}/status_updates`;
    return this.api.get<Data<StatusUpdate[]>>(path, { sharedLinkId, sectionId }).pipe(toItems());
  }

  getStatusUpdateStories(sharedLinkId: string, updateId: string) {
    const path = '/shared_link/{sharedLinkId}/status_updates/{updateId}/stories';
    return this.api.get<Data<Story[]>>(path, { sharedLinkId, updateId }).pipe(toItems());
  }

  addStatusUpdateStory(sharedLinkId: string, updateId: string, story: NewStory) {
    const path = '/shared_link/{sharedLinkId}/status_updates/{updateId}/stories';
    return this.api.post<Story>(path, { sharedLinkId, updateId }, story);
  }
}

/** Where the links of each owner are listed. A calendar and a channel page belong to a space. */
const OWNER_LINKS = {
  reportId: '/v1/reports/{reportId}/shared_links',
  projectId: '/v1/projects/{projectId}/shared_links',
  postId: '/v1/publish_posts/{postId}/shared_links',
  postGroupId: '/v1/post_groups/{postGroupId}/shared_links',
  publishCalendarId: '/v1/spaces/{publishCalendarId}/publish_calendar_shared_links',
  channelManageId: '/v1/spaces/{channelManageId}/channel_manage_shared_links',
  spaceId: '/v1/spaces/{spaceId}/shared_links',
} as const;

type OwnerKey = keyof typeof OWNER_LINKS;

/** Names what a link opens, by one key. */
export type SharedLinkOwner = { [Key in OwnerKey]: Record<Key, string> }[OwnerKey];

const OWNER_KEYS = Object.keys(OWNER_LINKS) as OwnerKey[];

const getOwnerPath = (owner: SharedLinkOwner, keys = OWNER_KEYS) =>
  OWNER_LINKS[keys.find((key) => key in owner) ?? 'spaceId'];

/** The id stands in the path itself, for hosts that watch which paths are asked for. */
const getLinkPath = (id: string) => `/v1/shared_links/${toPathSegment(id)}`;

/** Links that members give to people outside the organization. */
export class SharedLinksApiService extends AbstractModelApiService {
  fetch(owner: SharedLinkOwner) {
    return this.api.get<Data<SharedLink[]>>(getOwnerPath(owner), owner).pipe(toItems());
  }

  fetchAllForSpace({ spaceId }: { spaceId: string }) {
    return this.fetch({ spaceId });
  }

  create(owner: SharedLinkOwner, link: object) {
    return this.api.post<SharedLink>(getOwnerPath(owner), owner, link);
  }

  /** Only links of reports, projects and spaces can be read one by one. */
  fetchBySharedLinkId(owner: SharedLinkOwner, sharedLinkId: string) {
    const path = `${getOwnerPath(owner, ['reportId', 'projectId'])}/{sharedLinkId}`;
    return this.api.get<SharedLink>(path, { ...owner, sharedLinkId });
  }

  patch(id: string, changes: object) {
    return this.api.put<SharedLink>(getLinkPath(id), undefined, changes);
  }

  delete(id: string) {
    return this.api.delete<unknown>(getLinkPath(id));
  }

  /** Changes who may open the link. */
  updateACL(id: string, access: object) {
    return this.api.post<unknown>(`${getLinkPath(id)}/acl`, undefined, access);
  }

  revokeInvite(id: string, email: string) {
    return this.api.delete<unknown>(`${getLinkPath(id)}/acl`, undefined, { email });
  }

  revokeMemberAccess(id: string, userId: string) {
    return this.api.delete<unknown>(`${getLinkPath(id)}/acl`, undefined, { userId });
  }

  fetchAllForMember(organizationId: string, userId: string, query?: object) {
    const path = '/v1/organizations/{organizationId}/members/{userId}/shared_links';
    return this.api.get<Data<SharedLink[]>>(path, { organizationId, userId }, query).pipe(toItems());
  }
}

export const SHARED_LINKS_SERVICES = [
  ChannelManageApiService,
  ExternalMediaApiService,
  ExternalUserApiService,
  SharedLinkCalendarApiService,
  SharedLinkConversationApiService,
  SharedLinkProjectAssetApiService,
  SharedLinkProjectWidgetApiService,
  SharedLinkProjectWidgetInsightsApiService,
  SharedLinkReportApiService,
  SharedLinkReportInsightsApiService,
  SharedLinkReportWidgetApiService,
  SharedLinkStatusUpdateApiService,
  SharedLinksApiService,
];
