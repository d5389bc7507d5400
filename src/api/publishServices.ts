/*
 * Builds the HTTP requests for publishing: calendars, queue categories, composing, planner views,
 * post groups, single posts and tasks. Each method names a route with placeholders, gives their
 * values in the second argument and a body or query in the third, and returns the observable it
 * gets from `this.api`. Lists wrapped in `data` pass through `toItems` and other wrapped values
 * through `toData`, while a few methods use `map` to pick out or reshape the answer. Changes may
 * go out singly, through a group or in a batch, and their answers differ in shape, so check the
 * declared type before replacing one call with another. The classes declare no fields and share no
 * state here.
 */
import { map } from 'rxjs';
import type { AttachedPost } from '@/shared/records/attachedPost';
import type { CalendarEvent } from '@/shared/records/calendarEvent';
import type { EventCalendar } from '@/shared/records/eventCalendar';
import type { PostGroup } from '@/shared/records/postGroup';
import type { PublishCategory } from '@/shared/records/publishCategory';
import type {
  ComposePostBody,
  PostContentOf,
  PostSuggestion,
  PublishPost,
  Visibility,
} from '@/shared/records/publishPost';
import type { Task } from '@/shared/records/task';
import { AbstractModelApiService } from './http/AbstractModelApiService';
import type { ApiListResponse } from './http/ApiListResponse';
import type { ApiRequestOptions } from './http/MobileApiService';
import { AS_FILE, HANDLES_ALL, withCsvExport } from './http/requestOptions';
import { type Data, toData, toItems } from './http/toData';

/**
 * Adds a second list beside `data`. It is optional, so a reader needs a fallback for it.
 */
interface CalendarsAnswer extends Data<EventCalendar[]> {
  /** Calendars of the service that the space subscribes to. */
  subscribedCalendars?: EventCalendar[];
}

/** Content calendars of a space. */
export class CalendarApiService extends AbstractModelApiService {
  getAllCalendars(spaceId: string) {
    const path = '/v1/spaces/{spaceId}/calendars';
    // Not piped through `toItems`, because callers need both lists of the answer and not only the
    // one in `data`.
    return this.api.get<CalendarsAnswer>(path, { spaceId });
  }

  createItem(spaceId: string, calendar: object) {
    return this.api.post<EventCalendar>('/v1/spaces/{spaceId}/calendars', { spaceId }, calendar);
  }

  updateItem(calendarId: string, calendar: object) {
    return this.api.put<EventCalendar>('/v1/calendars/{calendarId}', { calendarId }, calendar);
  }

  /**
   * A shorthand for `updateItem`: the PUT body holds the flag and nothing else of the calendar.
   */
  setDefault(calendarId: string) {
    return this.updateItem(calendarId, { isDefault: true });
  }

  deleteItem(calendarId: string) {
    return this.api.delete<unknown>('/v1/calendars/{calendarId}', { calendarId });
  }

  /** The calendars of the service that the space may subscribe to. */
  browseCalendars(spaceId: string) {
    return this.api
      .get<Data<EventCalendar[]>>('/v1/spaces/{spaceId}/managed_calendars', { spaceId })
      .pipe(toItems());
  }

  /**
   * Both ids go into the path and no body is sent. `unsubscribeCalendar` is the counterpart and
   * takes the same pair.
   */
  subscribeCalendar(spaceId: string, calendarId: string) {
    const path = '/v1/spaces/{spaceId}/managed_calendars/{calendarId}/subscribe';
    return this.api.post<unknown>(path, { spaceId, calendarId });
  }

  unsubscribeCalendar(spaceId: string, calendarId: string) {
    const path = '/v1/spaces/{spaceId}/managed_calendars/{calendarId}/unsubscribe';
    return this.api.post<unknown>(path, { spaceId, calendarId });
  }
}

export class CalendarEventApiService extends AbstractModelApiService {
  /** Dates are calendar days, the last one included. */
  getCalendarEvents(
    spaceId: string,
    startDate: string,
    endDate: string,
    calendarIds: string[],
    filters?: unknown[],
  ) {
    // No filters and an empty list come to the same: `filters?.length` is then undefined or 0,
    // spreading either adds nothing, and the body has no `filters` key. With one filter the key is
    // there.
    const body = { startDate, endDate, calendarIds, ...(filters?.length && { filters }) };
    return this.api
      .post<Data<CalendarEvent[]>>('/v1/spaces/{spaceId}/calendar_events_query', { spaceId }, body)
      .pipe(toItems());
  }

  /**
   * The type makes `calendarId` mandatory because the path is built from it. It also stays in the
   * body, since the event is sent whole.
   */
  createItem(event: Partial<CalendarEvent> & Pick<CalendarEvent, 'calendarId'>) {
    const { calendarId } = event;
    return this.api.post<CalendarEvent>('/v1/calendars/{calendarId}/events', { calendarId }, event);
  }

  updateItem(id: string, event: Partial<CalendarEvent>) {
    return this.api.put<CalendarEvent>('/v1/calendar_events/{id}', { id }, event);
  }

  deleteItem(id: string) {
    return this.api.delete<unknown>('/v1/calendar_events/{id}', { id });
  }

  fetchItem(id: string) {
    return this.api.get<CalendarEvent>('/v1/calendar_events/{id}', { id });
  }

  /**
   * Uses the same bulk import as `importFile`, with a body that holds only the address to import
   * from.
   */
  importByUrl(calendarId: string, url: string) {
    return this.importFile(calendarId, { url });
  }

  importFile(calendarId: string, body: object) {
    return this.api.post<unknown>('/v1/calendars/{calendarId}/events_import_bulk', { calendarId }, body);
  }

  patch(eventId: string, changes: Partial<CalendarEvent>) {
    // Under this name the service asks for the event, not for its calendar.
    return this.api.patch<CalendarEvent>(
      '/v1/calendar_events/{calendarId}',
      { calendarId: eventId },
      changes,
    );
  }
}

/** Named posting times into which posts can be queued. */
export class CategoryApiService extends AbstractModelApiService {
  create(spaceId: string, category: Partial<PublishCategory>) {
    return this.api.post<PublishCategory>('/v1/spaces/{spaceId}/publish_categories', { spaceId }, category);
  }

  /**
   * Categories are created and listed under a space, but changed, read and deleted by their own
   * id.
   */
  update(id: string, category: Partial<PublishCategory>) {
    return this.api.put<PublishCategory>('/v1/publish_categories/{id}', { id }, category);
  }

  delete(categoryId: string) {
    return this.api.delete<unknown>('/v1/publish_categories/{categoryId}', { categoryId });
  }

  getCategories(spaceId: string) {
    return this.api
      .get<Data<PublishCategory[]>>('/v1/spaces/{spaceId}/publish_categories', { spaceId })
      .pipe(toItems());
  }

  getById(categoryId: string) {
    return this.api.get<PublishCategory>('/v1/publish_categories/{categoryId}', { categoryId });
  }
}

export class ComposeAiApiService extends AbstractModelApiService {
  generatePostCaption(spaceId: string, action: string, body: object) {
    // Only 'translate' lies under `transform`; every other action falls to `generate`, so a new
    // action that belongs elsewhere needs its own case here.
    const verb = action === 'translate' ? 'transform' : 'generate';
    // Two kinds of braces meet here: `${verb}` is filled in at once by the template string, while
    // `{spaceId}` and `{action}` stay in the text for the API service to fill.
    const path = `/v1/spaces/{spaceId}/ai/${verb}/post_caption/{action}`;
    // Actions are written with underscores by callers and with hyphens in the route, so
    // 'fix_spelling' ends up as generate/post_caption/fix-spelling. The `map` then emits the
    // captions without their wrapper.
    return this.api
      .post<{ captions: unknown }>(path, { spaceId, action: action.replaceAll('_', '-') }, body)
      .pipe(map(({ captions }) => captions));
  }
}

/** What stands in the way of a post that is being composed. */
export interface ComposeViolation {
  title?: string | null;
}

/**
 * Both parts are optional, so an answer can bring previews, violations or neither; check `error`
 * as well as the posts.
 */
export interface PostPreviewsResponse {
  publishPosts?: (PublishPost & { metadata?: { textLength?: number } })[];
  error?: { violations?: ComposeViolation[] };
}

/** Names the post to attach. The first of the three that is there counts. */
export interface AttachedPostRef {
  /** An inbox message. */
  messageId?: string;
  /** A stored post. */
  postId?: string;
  tweetLink?: string;
}

/**
 * The order is the precedence: `find` stops at the first name present, so moving an entry changes
 * which post wins when a reference holds several.
 */
const ATTACHED_POST_KEYS = ['messageId', 'postId', 'tweetLink'] as const;

export class ComposePostApiService extends AbstractModelApiService {
  /** Takes one body for each channel; a thread is one body. */
  create(spaceId: string, publishPosts: ComposePostBody[]) {
    // The bodies go out under `publishPosts` and the stored posts come back under the same key,
    // which `map` removes. Callers get a plain array.
    return this.api
      .post<{ publishPosts: PublishPost[] }>(
        '/v1/spaces/{spaceId}/publish_posts',
        { spaceId },
        { publishPosts },
      )
      .pipe(map((answer) => answer.publishPosts));
  }

  update(postId: string, body: ComposePostBody) {
    return this.api.put<PublishPost>('/v1/publish_posts/{postId}', { postId }, body);
  }

  /**
   * Takes the same bodies as `create`, but emits the answer whole so that the violations beside
   * the previews are not lost.
   */
  getPostPreviews(spaceId: string, publishPosts: ComposePostBody[]) {
    const path = '/v1/spaces/{spaceId}/publish_post_previews';
    return this.api.post<PostPreviewsResponse>(path, { spaceId }, { publishPosts });
  }

  getAttachedPostInfo(spaceId: string, ref: AttachedPostRef) {
    // `in` asks whether the key exists, not whether it has a value. A caller should therefore
    // leave out the keys it does not mean instead of setting them to undefined.
    const key = ATTACHED_POST_KEYS.find((name) => name in ref);
    const path = '/v1/spaces/{spaceId}/publish_post_attached_post';
    // { postId: 'p1', messageId: 'm1' } becomes the query { messageId: 'm1' }. When no key was
    // found, `key` is undefined and so is the whole query.
    return this.api.get<AttachedPost>(path, { spaceId }, key && { [key]: ref[key] });
  }

  getNotificationStatus(profileId: string) {
    return this.api.get<unknown>('/v1/channels/{profileId}/mobile_notification_status', { profileId });
  }

  /**
   * Uses `toData` and not `toItems`, because the wrapped value is not declared as a list.
   */
  getRecommendedTimes(spaceId: string, query?: object) {
    return this.api
      .get<Data<unknown>>('/v1/spaces/{spaceId}/best_time_to_post', { spaceId }, query)
      .pipe(toData());
  }
}

/** A place, as networks know it. */
interface LocationEntry {
  id: string;
  name: string;
  singleLineLocation?: string;
}

/**
 * One method serves the place search of several networks, whose routes differ only in their last
 * segment.
 */
export class LocationSearchApiService extends AbstractModelApiService {
  search(spaceId: string, q: string, network: string, channelId?: string) {
    // Threads and TikTok have a search of their own; every other network, Instagram among them,
    // uses the Facebook one.
    const owner = network === 'threads' || network === 'tiktok' ? network : 'facebook';
    // The channel goes along for TikTok only, as a list of one: 'c1' becomes channels: ['c1']. For
    // other networks a given `channelId` is ignored.
    const query = { q, ...(network === 'tiktok' && channelId && { channels: [channelId] }) };
    // The last segment is a placeholder value too, for example 'threads_location_search'.
    const pathParams = { spaceId, type: `${owner}_location_search` };
    return this.api
      .get<Data<LocationEntry[]>>('/v1/spaces/{spaceId}/{type}', pathParams, query, HANDLES_ALL)
      .pipe(toItems());
  }
}

/** Advertising accounts that can boost posts of a channel. */
export class MetaBoostingApiService extends AbstractModelApiService {
  /**
   * Start of the chain: the ad accounts found here supply the id that the audience and campaign
   * methods take.
   */
  getBySocialProfile(socialProfileId: string) {
    return this.api
      .get<Data<unknown[]>>('/v1/channels/{socialProfileId}/facebook_ad_accounts', { socialProfileId })
      .pipe(toItems());
  }

  getAudiences(metaAdAccountId: string) {
    return this.api
      .get<Data<unknown[]>>('/v1/facebook_ad_accounts/{metaAdAccountId}/audiences', { metaAdAccountId })
      .pipe(toItems());
  }

  getCampaigns(metaAdAccountId: string) {
    return this.api
      .get<Data<unknown[]>>('/v1/facebook_ad_accounts/{metaAdAccountId}/campaigns', { metaAdAccountId })
      .pipe(toItems());
  }

  /**
   * Posts to the route that `getCampaigns` reads. The answer is typed as unknown, so a caller must
   * check its shape before using it.
   */
  createCampaign(metaAdAccountId: string, campaign: object) {
    const path = '/v1/facebook_ad_accounts/{metaAdAccountId}/campaigns';
    return this.api.post<unknown>(path, { metaAdAccountId }, campaign);
  }
}

interface PinterestBoard {
  id: string;
  name: string;
  description?: string;
}

export class PinterestBoardApiService extends AbstractModelApiService {
  getBoards(socialProfile: string) {
    return this.api
      .get<Data<PinterestBoard[]>>('/v1/pinterest/{socialProfile}/boards', { socialProfile })
      .pipe(toItems());
  }

  create(socialProfile: string, board: Partial<PinterestBoard>) {
    const path = '/v1/pinterest/{socialProfile}/boards';
    return this.api.post<PinterestBoard>(path, { socialProfile }, { ...board });
  }
}

/** Dates are calendar days ("YYYY-MM-DD"), the last one included. */
export interface AllPostsQuery {
  startDate: string;
  endDate: string;
  timezone: string;
  /**
   * Left out, the request does not mention paging at all; no default is filled in here.
   */
  paginate?: boolean;
  /** The `nextCursor` of the page before. */
  cursor?: string;
  filters?: unknown[];
}

export interface AllPostsPage {
  posts: PublishPost[];
  /** Null on the last page. */
  nextCursor: string | null;
}

/**
 * Pages by offset: `skip` and `limit` pick the slice, so with a limit of 20 the third page starts
 * at skip 40. This differs from the cursor of `AllPostsQuery`, and the two cannot be exchanged.
 */
export interface PlannerViewQuery {
  skip: number;
  limit: number;
  sortBy: string;
  sortDir: string;
  includeAllDrafts?: boolean;
  includeAllApprovals?: boolean;
}

export class PlannerViewApiService extends AbstractModelApiService {
  /**
   * A cursor is handed out only if `hasMore` is exactly true and the cursor is not empty. A
   * missing `meta`, a false `hasMore` or an empty cursor all give null, so a caller can loop until
   * `nextCursor` is null and put each value into the next query's `cursor`.
   */
  getAllPosts(spaceId: string, query: AllPostsQuery) {
    return this.api
      .post<ApiListResponse<PublishPost>>('/v1/spaces/{spaceId}/publish_posts_query', { spaceId }, query)
      .pipe(
        map(
          ({ data: posts, meta }): AllPostsPage => ({
            posts,
            nextCursor: (meta?.hasMore === true && meta.nextCursor) || null,
          }),
        ),
      );
  }

  /**
   * Emits the posts alone. There is no sign of a further page in the result, so the caller has to
   * keep track of `skip` itself.
   */
  getPostsByView(spaceId: string, viewId: string, query: PlannerViewQuery, options?: ApiRequestOptions) {
    const path = '/v1/spaces/{spaceId}/planner_folders/planner_my_views/{viewId}/posts';
    return this.api.get<Data<PublishPost[]>>(path, { spaceId, viewId }, query, options).pipe(toItems());
  }

  /**
   * Sends the same query to the same route as `getAllPosts`, but asks for a CSV file, so the
   * answer is a `Blob` without a cursor.
   */
  getAllPostsCSV(spaceId: string, query: AllPostsQuery) {
    const path = '/v1/spaces/{spaceId}/publish_posts_query';
    return this.api.post<Blob>(path, { spaceId }, withCsvExport(query), AS_FILE);
  }

  getPostsByViewCSV(
    spaceId: string,
    view: string,
    { orderBy: sortBy, orderDir: sortDir }: { orderBy: string; orderDir: string },
    query: Partial<PlannerViewQuery>,
  ) {
    const path = '/v1/spaces/{spaceId}/planner_folders/planner_my_views/{view}/posts';
    // The sort is spread first and the query after it, so a `sortDir` of 'ASC' in the query beats
    // an `orderDir` of 'DESC'. A key that is present but undefined would override as well.
    return this.api.get<Blob>(path, { spaceId, view }, withCsvExport({ sortBy, sortDir, ...query }), AS_FILE);
  }
}

/** What the changes of a group answer: the group, and the posts that changed with it. */
export interface PostGroupMutationAnswer {
  /** Absent when the new posts form no group. */
  postGroup?: PostGroup;
  publishPosts?: PublishPost[];
}

/**
 * Shared by deleting and evicting. Both lists are optional, so neither may be read without a
 * fallback.
 */
export interface PostGroupPostIdsAnswer {
  deletedPosts?: string[];
  evictedPosts?: string[];
}

/** Groups: one submission that became one post for each channel. */
export class PostGroupApiService extends AbstractModelApiService {
  fetchPostGroup(postGroupId: string) {
    return this.api.get<PostGroup>('/v1/post_groups/{postGroupId}', { postGroupId });
  }

  /**
   * The undefined holds the place of the query, since the options must come fourth.
   */
  getPostGroupInsights(postGroupId: string) {
    const path = '/v1/post_groups/{postGroupId}/insights';
    return this.api.get<unknown>(path, { postGroupId }, undefined, HANDLES_ALL);
  }

  resyncPostGroupInsights(postGroupId: string) {
    return this.api.post<unknown>('/v1/post_groups/{postGroupId}/insights_resync', { postGroupId });
  }

  createPostGroup(spaceId: string, postGroup: object) {
    return this.api.post<PostGroupMutationAnswer>('/v1/spaces/{spaceId}/post_groups', { spaceId }, postGroup);
  }

  previewPostGroup(spaceId: string, postGroup: object) {
    return this.api.post<unknown>('/v1/spaces/{spaceId}/post_group_previews', { spaceId }, postGroup);
  }

  updatePostGroup(postGroupId: string, postGroup: object) {
    const path = '/v1/post_groups/{postGroupId}';
    return this.api.put<PostGroupMutationAnswer>(path, { postGroupId }, postGroup);
  }

  /**
   * Emits the bare group, whereas `updatePostGroup` emits the answer that can also list changed
   * posts. Code that refreshes posts after a change needs the latter.
   */
  patchPostGroup(postGroupId: string, patch: object) {
    return this.api.patch<PostGroup>('/v1/post_groups/{postGroupId}', { postGroupId }, patch);
  }

  /**
   * Changes what one channel of the group has of its own. The answer may bring posts along with
   * the group, as with `updatePostGroup`.
   */
  patchPostGroupChannelCustomization(postGroupId: string, channelAccessId: string, patch: object) {
    const path = '/v1/post_groups/{postGroupId}/channel_customizations/{channelAccessId}';
    return this.api.patch<PostGroupMutationAnswer>(path, { postGroupId, channelAccessId }, patch);
  }

  deletePostGroup(postGroupId: string) {
    return this.api.delete<unknown>('/v1/post_groups/{postGroupId}', { postGroupId });
  }

  /**
   * Approving answers with the group and its changed posts; `rejectPostGroup` and
   * `recallPostGroup` answer with the group alone.
   */
  approvePostGroup(postGroupId: string) {
    const path = '/v1/post_groups/{postGroupId}/approve_all';
    return this.api.post<PostGroupMutationAnswer>(path, { postGroupId });
  }

  rejectPostGroup(postGroupId: string, rejection: object) {
    return this.api.post<PostGroup>('/v1/post_groups/{postGroupId}/reject', { postGroupId }, rejection);
  }

  recallPostGroup(postGroupId: string) {
    return this.api.post<PostGroup>('/v1/post_groups/{postGroupId}/recall', { postGroupId });
  }

  fetchItemsByGroupId(postGroupId: string) {
    return this.api
      .get<Data<PublishPost[]>>('/v1/post_groups/{postGroupId}/posts', { postGroupId })
      .pipe(toItems());
  }

  /**
   * Passes the list on as it is, an empty one included, unlike `groupDelete` on the same route.
   */
  deletePosts(postGroupId: string, postIds: string[]) {
    const path = '/v1/post_groups/{postGroupId}/posts_delete';
    return this.api.post<PostGroupPostIdsAnswer>(path, { postGroupId }, { postIds });
  }

  /** Without ids, and with an empty list too, it deletes every post of the group. */
  groupDelete(postGroupId: string, postIds?: string[]) {
    const path = '/v1/post_groups/{postGroupId}/posts_delete';
    // ['p1'] gives { postIds: ['p1'] }, while undefined and [] both give {}. A caller whose
    // selection may be empty must check it first, or the whole group goes.
    return this.api.post<PostGroupPostIdsAnswer>(path, { postGroupId }, postIds?.length ? { postIds } : {});
  }

  /** Takes posts out of the group without deleting them. */
  groupEvict(postGroupId: string, postIds: string[]) {
    const path = '/v1/post_groups/{postGroupId}/posts_evict';
    return this.api.post<PostGroupPostIdsAnswer>(path, { postGroupId }, { postIds });
  }
}

export class PostPerformanceApiService extends AbstractModelApiService {
  getPosts(spaceId: string, query: object) {
    return this.api
      .post<Data<unknown[]>>('/v1/spaces/{spaceId}/publish_posts_performance', { spaceId }, query)
      .pipe(toItems());
  }

  /**
   * The CSV form of `getPosts`: same route and query, with the export option added and a file as
   * the answer.
   */
  getPostsCSV(spaceId: string, query: object) {
    const path = '/v1/spaces/{spaceId}/publish_posts_performance';
    return this.api.post<Blob>(path, { spaceId }, withCsvExport(query), AS_FILE);
  }

  postSync(spaceId: string, body: object) {
    return this.api.post<Data<unknown>>('/v1/spaces/{spaceId}/post_sync', { spaceId }, body).pipe(toData());
  }
}

export interface BulkApproveAnswer {
  publishPosts: PublishPost[];
  /** The groups of the approved posts; absent when they have none. */
  postGroups?: Pick<PostGroup, 'id'>[];
}

/** A post as its network knows it. */
type NetworkPost = Pick<PublishPost, 'externalId'> & { channel: { id: string } };

/** One stored post. */
export class PublishPostApiService extends AbstractModelApiService {
  /**
   * The options are passed through untouched, so each caller decides how its own request is
   * treated.
   */
  fetchItem(postId: string, options?: ApiRequestOptions) {
    return this.api.get<PublishPost>('/v1/publish_posts/{postId}', { postId }, undefined, options);
  }

  /**
   * Sends a PUT, while `updateItemPartial` sends a PATCH to the same path. `patchItem` and
   * `updateItemVisibility` build on the PATCH, so a change to it reaches them too.
   */
  updateItem(postId: string, post: object) {
    return this.api.put<PublishPost>('/v1/publish_posts/{postId}', { postId }, post);
  }

  updateItemPartial(postId: string, changes: object) {
    return this.api.patch<PublishPost>('/v1/publish_posts/{postId}', { postId }, changes);
  }

  /**
   * Wraps its argument in `content`, so pass the content fields themselves and not a post.
   */
  patchItem(postId: string, content: Partial<PostContentOf<string>>) {
    return this.updateItemPartial(postId, { content });
  }

  deleteItem(postId: string) {
    return this.api.delete<unknown>('/v1/publish_posts/{postId}', { postId });
  }

  approveItem(postId: string) {
    return this.api.post<PublishPost>('/v1/publish_posts/{postId}/approve', { postId });
  }

  recallItem(postId: string) {
    return this.api.post<PublishPost>('/v1/publish_posts/{postId}/recall', { postId });
  }

  repostItem(postId: string) {
    return this.api.post<PublishPost>('/v1/publish_posts/{postId}/repost', { postId });
  }

  /** Takes the reason's text and the reviewer's own words. */
  rejectItem(postId: string, rejectionReason?: string, text?: string) {
    const body = { rejectionReason, text };
    return this.api.post<PublishPost>('/v1/publish_posts/{postId}/reject', { postId }, body);
  }

  sendNowItem(postId: string) {
    return this.api.post<PublishPost>('/v1/publish_posts/{postId}/send_now', { postId });
  }

  /**
   * Both exports of users share `downloadUsers` and differ only in the last segment of the path.
   */
  exportRetweets(post: NetworkPost) {
    return this.downloadUsers(post, 'download_retweeters');
  }

  exportMentions(post: NetworkPost) {
    return this.downloadUsers(post, 'download_mentions');
  }

  hideFromGrid(postId: string, hideFromGrid: boolean) {
    const path = '/v1/publish_posts/{postId}/instagram_hide_from_grid';
    return this.api.post<PublishPost>(path, { postId }, { hideFromGrid });
  }

  /**
   * The action is itself the end of the path, so its value must be one that the route knows. The
   * ids of space, channel and tweet come before it.
   */
  likePost(spaceId: string, post: Pick<PublishPost, 'externalId'>, socialProfile: string, action: string) {
    const tweetId = post.externalId ?? '';
    const path = '/v1/spaces/{spaceId}/twitter/{socialProfile}/statuses/{tweetId}/{action}';
    return this.api.post<unknown>(path, { spaceId, socialProfile, tweetId, action });
  }

  updateItemVisibility(postId: string, visibility: Visibility) {
    return this.updateItemPartial(postId, { visibility });
  }

  bulkDelete(postIds: string[]) {
    // The batch routes that name no space have no placeholders, so undefined takes the place of
    // the path params and the body stays third.
    return this.api.post<unknown>('/v1/publish_posts_batch_delete', undefined, { postIds });
  }

  bulkApprove(body: { postIds: string[] }) {
    return this.api.post<BulkApproveAnswer>('/v1/publish_posts_batch_approve', undefined, body);
  }

  /**
   * Answers with a bare array, not one wrapped in `data`, so there is nothing for `toItems` to
   * unwrap. Every listed post gets the same tags.
   */
  bulkTag(spaceId: string, postIds: string[], tags: string[]) {
    const path = '/v1/spaces/{spaceId}/publish_posts_batch_tag';
    return this.api.post<PublishPost[]>(path, { spaceId }, { postIds, tags });
  }

  /**
   * One set of values applies to all the listed posts; different values for each post take
   * separate calls.
   */
  bulkUpdateCustomFields(postIds: string[], customFields: Record<string, unknown>) {
    const body = { postIds, customFields };
    return this.api.patch<PublishPost[]>('/v1/publish_posts_batch_update', undefined, body);
  }

  boostItem(postId: string, network: string, boosting: object) {
    // Anything but 'facebook' is sent to the Instagram route, so callers must rule out other
    // networks beforehand.
    const boostingNetwork = network === 'facebook' ? 'facebook_boosting' : 'instagram_boosting';
    const path = '/v1/publish_posts/{postId}/{boostingNetwork}';
    return this.api.post<PublishPost>(path, { postId, boostingNetwork }, boosting);
  }

  updateLinkInBio(postId: string, value: object) {
    return this.api.post<PublishPost>('/v1/publish_posts/{postId}/link_in_bio', { postId }, value);
  }

  updateLinkInBioPinPostStatus(postId: string, isPinned: boolean) {
    return this.api.post<unknown>('/v1/publish_posts/{postId}/link_in_bio/pin', { postId }, { isPinned });
  }

  /**
   * Emits the posts themselves and not a number, so a caller who wants the count takes the length
   * of the list.
   */
  getPostsCount(spaceId: string, startDate: string, endDate: string, timezone: string, channelIds: string[]) {
    // Narrows the query to the given channels: ['c1', 'c2'] matches posts whose channel is in that
    // list.
    const filters = [{ fieldName: 'channels', comparisonOperator: 'in', value: channelIds }];
    const body = { startDate, endDate, timezone, filters };
    return this.api
      .post<Data<PublishPost[]>>('/v1/spaces/{spaceId}/publish_posts_query', { spaceId }, body)
      .pipe(toItems());
  }

  /**
   * The three flags are positional and default to false, so asking for a resync means giving
   * `isPostsOnly` first. Unlike `getPostsCount`, this asks for one channel through its own route
   * and needs no filter.
   */
  fetchChannelPosts(
    channelId: string,
    startDate: string,
    endDate: string,
    timezone: string,
    isPostsOnly = false,
    resync = false,
    isInstagramGridQuery = false,
  ) {
    // `type` is either 'post' or missing from the body, never false, while `resync` and
    // `isInstagramGridQuery` are always sent, even when they are false.
    const type = isPostsOnly ? { type: 'post' } : {};
    const body = { startDate, endDate, timezone, ...type, resync, isInstagramGridQuery };
    return this.api
      .post<Data<PublishPost[]>>('/v1/channels/{channelId}/publish_posts_query', { channelId }, body)
      .pipe(toItems());
  }

  getDataSources(spaceId: string) {
    return this.api
      .get<Data<unknown>>('/v1/spaces/{spaceId}/data_sources_access/POST_VIEW', { spaceId })
      .pipe(toData());
  }

  /**
   * The query exists only for a resync. Without one the request has no `resync` parameter, not one
   * set to false.
   */
  fetchPostInsights(postId: string, resync = false) {
    const query = resync ? { resync } : undefined;
    return this.api.get<unknown>('/v1/publish_posts/{postId}/insights', { postId }, query);
  }

  /**
   * The field's id becomes the key: fieldId 'f1' with value 3 sends { customFields: { f1: 3 } }.
   * `entityId` fills the place of the post id in the path.
   */
  updateCustomProperty(entityId: string, fieldId: string, value: unknown) {
    const customFields = { [fieldId]: value };
    return this.api.patch<PublishPost>('/v1/publish_posts/{entityId}', { entityId }, { customFields });
  }

  addSuggestion(postId: string, suggestion: object) {
    return this.api.post<PostSuggestion>('/v1/publish_posts/{postId}/suggestions', { postId }, suggestion);
  }

  /**
   * Approving and deleting a suggestion are typed to answer with the post, but adding and
   * rejecting one answer with the suggestion. Do not store all four results the same way.
   */
  approvePostSuggestion(postId: string, suggestionId: string) {
    const path = '/v1/publish_posts/{postId}/suggestions/{suggestionId}/approve';
    return this.api.post<PublishPost>(path, { postId, suggestionId });
  }

  rejectPostSuggestion(postId: string, suggestionId: string) {
    const path = '/v1/publish_posts/{postId}/suggestions/{suggestionId}/reject';
    return this.api.post<PostSuggestion>(path, { postId, suggestionId });
  }

  deletePostSuggestion(postId: string, suggestionId: string) {
    const path = '/v1/publish_posts/{postId}/suggestions/{suggestionId}';
    return this.api.delete<PublishPost>(path, { postId, suggestionId });
  }

  /** Finds pages of a network that the post's text can mention. */
  getNetworkPageSearch(postId: string, q: string, network: string, channel = '') {
    const path = '/v1/publish_posts/{postId}/text_entity_search';
    return this.api.get<Data<unknown[]>>(path, { postId }, { q, network, channel }).pipe(toItems());
  }

  private downloadUsers({ channel, externalId: tweetId }: NetworkPost, file: string) {
    // `file` is written into the path here, while the two ids remain placeholders for the API
    // service. It takes only the fixed names that the two export methods pass.
    const path = `/v1/twitter/{socialProfile}/statuses/{tweetId}/${file}`;
    // The channel's id serves as the `socialProfile` of the route. The empty object is the query,
    // needed so that `AS_FILE` lands in the fourth place.
    return this.api.get<Blob>(path, { socialProfile: channel.id, tweetId }, {}, AS_FILE);
  }
}

/**
 * Reads and writes the watchers of a post on one route. Both answers are typed as unknown, so
 * callers must check their shape.
 */
export class PublishPostWatcherApiService extends AbstractModelApiService {
  addUpdatePublishPostWatcher(postId: string, body: object) {
    return this.api.post<unknown>('/v1/publish_posts/{postId}/watchers', { postId }, body);
  }

  getPublishPostWatcher(postId: string) {
    return this.api.get<unknown>('/v1/publish_posts/{postId}/watchers', { postId });
  }
}

export class TaskApiService extends AbstractModelApiService {
  fetchItems(spaceId: string) {
    return this.api.get<Data<Task[]>>('/v1/spaces/{spaceId}/task', { spaceId }).pipe(toItems());
  }

  fetchItem(spaceId: string, id: string) {
    return this.api.get<Task>('/v1/spaces/{spaceId}/tasks/{id}', { spaceId, id });
  }

  /**
   * A task is addressed by its space and its own id together, so both must be kept at hand to
   * change or delete it.
   */
  patchItem(spaceId: string, id: string, changes: object) {
    return this.api.patch<Task>('/v1/spaces/{spaceId}/tasks/{id}', { spaceId, id }, changes);
  }

  createItem(spaceId: string, task: object) {
    return this.api.post<Task>('/v1/spaces/{spaceId}/tasks', { spaceId }, task);
  }

  deleteItem(spaceId: string, id: string) {
    return this.api.delete<unknown>('/v1/spaces/{spaceId}/tasks/{id}', { spaceId, id });
  }
}

/**
 * Holds every service class declared above. The list is written by hand, so a new class does not
 * appear in it until it is added.
 */
export const PUBLISH_SERVICES = [
  CalendarApiService,
  CalendarEventApiService,
  CategoryApiService,
  ComposeAiApiService,
  ComposePostApiService,
  LocationSearchApiService,
  MetaBoostingApiService,
  PinterestBoardApiService,
  PlannerViewApiService,
  PostGroupApiService,
  PostPerformanceApiService,
  PublishPostApiService,
  PublishPostWatcherApiService,
  TaskApiService,
];
