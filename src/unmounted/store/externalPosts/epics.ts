import { filter, from, map, mergeMap, type Observable, switchMap, tap, withLatestFrom } from 'rxjs';
import type {
  ExternalUserApiService,
  SharedLinkCalendarApiService,
  SharedLinkProjectAssetApiService,
  SharedLinkStatusUpdateApiService,
} from '@/api/sharedLinkServices';
import { CommonConstants } from '@/shared/constants/CommonConstants';
import type { PublishPost } from '@/shared/records/publishPost';
import { hasIdSecond } from '@/shared/utils/isId';
import type { ActionOf, EntityId, RequestCreator, StoreAction } from '@/store/core/actions';
import { type Action$, isOfType, switchMapByKey } from '@/store/core/operators';
import { type AnswerOf, changesRecord, read, readable, readEach, writeEach } from '@/store/core/requests';
import { ASSET_MANAGER_DEFAULT_SORT } from '@/unmounted/shared/utils/assets/assets';
import { externalPostsActions } from './actions';
import type { ExternalPostsState } from './reducer';

const {
  approvePost,
  createAssetStory,
  createPostGroupStory,
  createSharedLinkStory,
  createStatusUpdateStory,
  createStory,
  deleteSectionAsset,
  deleteStory,
  editStory,
  fetchApprovalPostGroups,
  fetchAssetStories,
  fetchBulkSharedLinkStories,
  fetchBulkStories,
  fetchCalendarDetails,
  fetchCalendarEvent,
  fetchCalendarEvents,
  fetchItem,
  fetchItems,
  fetchPostGroupStories,
  fetchProjectDetails,
  fetchProjectsPosts,
  fetchPublishCalendarPosts,
  fetchSectionAssets,
  fetchSharedLinkPost,
  fetchStatusUpdateStories,
  fetchStories,
  rejectPost,
  setCurrentItemId,
  setSharedLinkId,
  stateLoaded,
  stateLoading,
} = externalPostsActions;

const { API_LIST_ITEMS_LIMIT: PAGE_SIZE } = CommonConstants;

type State$ = Observable<ExternalPostsState>;
type UserApi = ExternalUserApiService;
type CalendarApi = SharedLinkCalendarApiService;
type AssetApi = SharedLinkProjectAssetApiService;
type UpdateApi = SharedLinkStatusUpdateApiService;

/** What the visitor of one link has asked for never shows behind another. */
const ofLink = (action$: Action$) => ({ until: action$.pipe(isOfType(setSharedLinkId)) });

const showingItsLoad = <Answer>(action$: Action$) => ({
  ...ofLink(action$),
  loading: stateLoading,
  results: (answer: Answer, succeed: (answer: Answer) => StoreAction) => [succeed(answer), stateLoaded(true)],
});

const opening = (action$: Action$) => ({
  ...ofLink(action$),
  loading: stateLoading,
  results: (post: PublishPost, succeed: (post: PublishPost) => StoreAction) => [
    succeed(post),
    setCurrentItemId(post.id),
    stateLoaded(true),
  ],
});

/** The epic of a read that goes by the link which is open; without one nothing is asked. The newest wish wins, event by event. */
const readThroughLink = <R extends RequestCreator>(
  action$: Action$,
  state$: State$,
  request: R,
  call: (linkId: EntityId, payload: ActionOf<R>['payload']) => Observable<AnswerOf<R>>,
  options: object = showingItsLoad<AnswerOf<R>>(action$),
) =>
  action$.pipe(
    isOfType(request),
    withLatestFrom(state$.pipe(map(({ sharedLinkId }) => sharedLinkId))),
    filter(hasIdSecond),
    switchMapByKey(
      ([{ payload }]) => (payload as { eventId?: EntityId } | undefined)?.eventId ?? '',
      ([action, linkId]) =>
        read<R>(action$, request, ({ payload }) => call(linkId, payload), options)(action),
    ),
  );

type GroupRequest = { action: ActionOf<typeof fetchApprovalPostGroups>; postGroupId: EntityId };

export const externalPostsEpics = {
  fetchItems: (action$: Action$, userApi: UserApi) =>
    readEach(action$, fetchItems, () => userApi.getApprovalPosts(), showingItsLoad(action$)),

  fetchApprovalPostGroups: (action$: Action$, userApi: UserApi, calendarApi: CalendarApi) =>
    action$.pipe(
      isOfType(fetchApprovalPostGroups),
      mergeMap((action) =>
        from(new Set(action.payload.postGroupIds)).pipe(
          map((postGroupId): GroupRequest => ({ action, postGroupId })),
        ),
      ),
      switchMapByKey(
        ({ postGroupId }) => postGroupId,
        ({ action, postGroupId }) =>
          read(
            action$,
            fetchApprovalPostGroups,
            ({ payload: { sharedLink } }) =>
              sharedLink
                ? calendarApi.getPostGroup(sharedLink.sharedLinkId, { type: sharedLink.type, postGroupId })
                : userApi.getPostGroup(postGroupId),
            { ...ofLink(action$), failure: (error) => ({ postGroupId, error }) },
          )(action),
      ),
    ),

  fetchItem: (action$: Action$, userApi: UserApi) =>
    action$.pipe(
      isOfType(fetchItem),
      switchMap(read(action$, fetchItem, ({ payload: postId }) => userApi.getPost(postId), opening(action$))),
    ),

  fetchPublishCalendarPosts: (action$: Action$, calendarApi: CalendarApi, state$: State$) =>
    readThroughLink(action$, state$, fetchPublishCalendarPosts, (linkId, { params }) =>
      calendarApi.getCalendarPosts(linkId, params).pipe(map(({ data }) => data)),
    ),

  fetchSharedLinkPost: (action$: Action$, calendarApi: CalendarApi, state$: State$) =>
    readThroughLink(
      action$,
      state$,
      fetchSharedLinkPost,
      (linkId, { type, postId }) => calendarApi.getPost(linkId, { type, postId }),
      opening(action$),
    ),

  fetchProjectsPosts: (action$: Action$, calendarApi: CalendarApi, state$: State$) =>
    readThroughLink(action$, state$, fetchProjectsPosts, (linkId, { sectionId, params }) =>
      calendarApi.getBoardPosts(linkId, sectionId, params),
    ),

  fetchCalendarDetails: (action$: Action$, calendarApi: CalendarApi, state$: State$) =>
    readThroughLink(action$, state$, fetchCalendarDetails, (linkId) =>
      calendarApi.getCalendarDetails(linkId),
    ),

  fetchProjectDetails: (action$: Action$, calendarApi: CalendarApi, state$: State$) =>
    readThroughLink(action$, state$, fetchProjectDetails, (linkId) => calendarApi.getBoardDetails(linkId)),

  fetchSectionAssets: (action$: Action$, assetApi: AssetApi) =>
    action$.pipe(
      isOfType(fetchSectionAssets),
      switchMapByKey(
        ({ payload: { sectionId } }) => sectionId,
        (start) => {
          const { sharedLinkId, sectionId, folderId } = start.payload;
          let { skip } = start.payload;
          const deleted$ = action$.pipe(
            isOfType(deleteSectionAsset.success),
            filter(({ payload }) => payload.sectionId === sectionId),
            // The page begins one place further up.
            tap(() => {
              skip = Math.max(0, skip - 1);
            }),
          );
          const ask = () => {
            const { sortField: sortBy, sortDir } = ASSET_MANAGER_DEFAULT_SORT;
            const page = { skip, limit: PAGE_SIZE, isArchived: false, filters: [], sortBy, sortDir };
            const query = folderId ? { ...page, folder: { id: folderId } } : page;
            return assetApi.getAssets(sharedLinkId, sectionId, query);
          };
          return read(action$, fetchSectionAssets, ask, {
            ...ofLink(action$),
            changed: deleted$,
            results: ({ data, folders, path }, succeed) => [
              succeed({
                assets: data,
                folders: folders ?? [],
                path: path ?? [],
                exhausted: data.length < PAGE_SIZE,
              }),
            ],
          })(start);
        },
      ),
    ),

  deleteSectionAsset: (action$: Action$, assetApi: AssetApi) =>
    writeEach(
      action$,
      deleteSectionAsset,
      ({ payload: { sharedLinkId, sectionId, assetId } }) =>
        assetApi.deleteSectionAsset(sharedLinkId, sectionId, assetId),
      {
        ...ofLink(action$),
        results: (_answer, succeed, { payload: { sectionId, assetId, fileSize } }) => [
          succeed({ sectionId, assetId, fileSize }),
        ],
      },
    ),

  fetchCalendarEvents: (action$: Action$, calendarApi: CalendarApi, state$: State$) =>
    readThroughLink(action$, state$, fetchCalendarEvents, (linkId, { event, params }) =>
      calendarApi.getCalendarEvents(linkId, event, params).pipe(map(({ data }) => data)),
    ),

  fetchCalendarEvent: (action$: Action$, calendarApi: CalendarApi, state$: State$) =>
    readThroughLink(
      action$,
      state$,
      fetchCalendarEvent,
      (linkId, { event, eventId }) => calendarApi.getCalendarEvent(linkId, event, eventId),
      ofLink(action$),
    ),

  fetchBulkSharedLinkStories: (action$: Action$, userApi: UserApi) =>
    readEach(
      action$,
      fetchBulkSharedLinkStories,
      ({ payload: { sharedLinkId, postIds } }) => userApi.getBulkSharedLinkStories(sharedLinkId, postIds),
      { ...ofLink(action$), mayBeEmpty: true },
    ),

  fetchBulkStories: (action$: Action$, userApi: UserApi) =>
    readEach(action$, fetchBulkStories, ({ payload: { postIds } }) => userApi.getBulkStories(postIds), {
      ...ofLink(action$),
      mayBeEmpty: true,
    }),

  fetchStories: (action$: Action$, userApi: UserApi, calendarApi: CalendarApi) =>
    readEach(
      action$,
      fetchStories,
      ({ payload: { postId, sharedLinkId, type } }) =>
        sharedLinkId && type
          ? calendarApi.getPostStories(sharedLinkId, { type, postId })
          : userApi.getPostStories(postId),
      {
        ...ofLink(action$),
        results: (stories, succeed, { payload: { postId } }) => [succeed({ postId, stories })],
      },
    ),

  fetchStatusUpdateStories: (action$: Action$, userApi: UserApi, updateApi: UpdateApi) =>
    readEach(
      action$,
      fetchStatusUpdateStories,
      ({ payload: { statusUpdateId, sharedLinkId } }) =>
        sharedLinkId
          ? updateApi.getStatusUpdateStories(sharedLinkId, statusUpdateId)
          : userApi.getStatusUpdateStories(statusUpdateId),
      {
        ...ofLink(action$),
        results: (stories, succeed, { payload: { statusUpdateId } }) => [
          succeed({ statusUpdateId, stories }),
        ],
      },
    ),

  createStatusUpdateStory: (action$: Action$, userApi: UserApi, updateApi: UpdateApi) =>
    writeEach(
      action$,
      createStatusUpdateStory,
      ({ payload: { statusUpdateId, sharedLinkId, story } }) => {
        const written = { ...story, external: true };
        const answer$ = sharedLinkId
          ? updateApi.addStatusUpdateStory(sharedLinkId, statusUpdateId, written)
          : userApi.addStatusUpdateStory(statusUpdateId, written);
        return answer$.pipe(readable());
      },
      {
        ...ofLink(action$),
        results: (story, succeed, { payload: { statusUpdateId } }) => [succeed({ statusUpdateId, story })],
      },
    ),

  fetchPostGroupStories: (action$: Action$, userApi: UserApi, calendarApi: CalendarApi) =>
    action$.pipe(
      isOfType(fetchPostGroupStories),
      switchMapByKey(
        ({ payload: { postGroupId } }) => postGroupId,
        read(
          action$,
          fetchPostGroupStories,
          ({ payload: { postGroupId, sharedLink } }) =>
            sharedLink
              ? calendarApi.getPostGroupStories(sharedLink.sharedLinkId, sharedLink.target)
              : userApi.getPostGroupStories(postGroupId),
          {
            ...ofLink(action$),
            results: (stories, succeed, { payload: { postGroupId } }) => [succeed({ postGroupId, stories })],
          },
        ),
      ),
    ),

  createPostGroupStory: (action$: Action$, userApi: UserApi, calendarApi: CalendarApi) =>
    writeEach(
      action$,
      createPostGroupStory,
      ({ payload: { postGroupId, sharedLink, story } }) =>
        (sharedLink
          ? calendarApi.addPostGroupStory(sharedLink.sharedLinkId, sharedLink.target, story)
          : userApi.addPostGroupStory(postGroupId, story)
        ).pipe(readable()),
      {
        ...ofLink(action$),
        results: (story, succeed, { payload: { postGroupId, sharedLink } }) => [
          succeed({ postGroupId, story }),
          fetchPostGroupStories({ postGroupId, sharedLink }),
        ],
      },
    ),

  fetchAssetStories: (action$: Action$, assetApi: AssetApi) =>
    readEach(
      action$,
      fetchAssetStories,
      ({ payload: { sharedLinkId, sectionId, assetId } }) =>
        assetApi.getAssetStories(sharedLinkId, sectionId, assetId),
      {
        ...ofLink(action$),
        results: (stories, succeed, { payload: { assetId } }) => [succeed({ assetId, stories })],
      },
    ),

  createAssetStory: (action$: Action$, assetApi: AssetApi) =>
    writeEach(
      action$,
      createAssetStory,
      ({ payload: { sharedLinkId, sectionId, assetId, story } }) =>
        assetApi.addAssetStory(sharedLinkId, sectionId, assetId, story).pipe(readable()),
      {
        ...ofLink(action$),
        results: (story, succeed, { payload: { assetId } }) => [succeed({ assetId, story })],
      },
    ),

  approvePost: (action$: Action$, userApi: UserApi) =>
    writeEach(
      action$,
      approvePost,
      ({ payload: postId }) =>
        userApi.approvePost(postId).pipe(changesRecord(postId, () => userApi.getPost(postId))),
      ofLink(action$),
    ),

  rejectPost: (action$: Action$, userApi: UserApi) =>
    writeEach(
      action$,
      rejectPost,
      ({ payload: { postId, data } }) =>
        userApi.rejectPost(postId, data).pipe(changesRecord(postId, () => userApi.getPost(postId))),
      ofLink(action$),
    ),

  createStory: (action$: Action$, userApi: UserApi) =>
    writeEach(
      action$,
      createStory,
      ({ payload: { postId, story } }) => userApi.addPostStory(postId, story).pipe(readable()),
      {
        ...ofLink(action$),
        results: (story, succeed, { payload: { postId } }) => [succeed({ postId, story })],
      },
    ),

  createSharedLinkStory: (action$: Action$, calendarApi: CalendarApi) =>
    writeEach(
      action$,
      createSharedLinkStory,
      ({ payload: { postId, type, sharedLinkId, story } }) =>
        calendarApi.addPostStory(sharedLinkId, { postId, type }, story).pipe(readable()),
      {
        ...ofLink(action$),
        results: (story, succeed, { payload: { postId } }) => [succeed({ postId, story })],
      },
    ),

  editStory: (action$: Action$, userApi: UserApi) =>
    writeEach(
      action$,
      editStory,
      ({ payload: { storyId, text } }) => userApi.editStory(storyId, text).pipe(readable()),
      {
        ...ofLink(action$),
        results: (story, succeed) => [succeed({ story })],
      },
    ),

  deleteStory: (action$: Action$, userApi: UserApi) =>
    writeEach(action$, deleteStory, ({ payload: { storyId } }) => userApi.deleteStory(storyId), {
      ...ofLink(action$),
      results: (_answer, succeed, { payload: { storyId } }) => [succeed({ storyId })],
    }),
};
