import {
  catchError,
  combineLatest,
  forkJoin,
  map,
  type Observable,
  of,
  switchMap,
  take,
  throwError,
} from 'rxjs';
import type {
  ComposePostInitializerMode,
  ComposeStoriesInitializerMode,
} from '@/shared/constants/PublishPostConstants';
import { PublishPostConstants } from '@/shared/constants/PublishPostConstants';
import type { Asset } from '@/shared/records/asset';
import type { AttachedPost } from '@/shared/records/attachedPost';
import type { CalendarEvent } from '@/shared/records/calendarEvent';
import type { PostGroup } from '@/shared/records/postGroup';
import type { SocialProfile } from '@/shared/records/profile';
import type { PublishFeedItem } from '@/shared/records/publishFeedItem';
import type { PublishPost } from '@/shared/records/publishPost';
import { type ConfigType, dayjs } from '@/shared/utils/dayjs';
import { serviceNow } from '@/shared/utils/serviceClock';
import type { AttachedPostValue, ComposeInitializerValue } from './initialForm';
import { getTweetId } from './networks/twitter';
import {
  convertFormValuetoPageValue,
  convertTwitterThreadsFormValuetoPageValue,
  type OldestPostDraft,
  type OldestThreadDraft,
} from './oldestDrafts';

/** How the composer is reached. */
export type ComposeRouteParams =
  /** `editId`: where the words wait that are meant. */
  | { mode: 'postId' | 'duplicatePost'; param: string; editId?: string }
  | { mode: 'postGroupId' | 'duplicatePostGroup'; param: string }
  | { mode: 'assetId'; param: string[] }
  | { mode: 'feedId' | 'calendarEventId' | 'board' | 'tweetLink' | 'messageId'; param: string }
  | { mode: 'time' | 'twitterThreads'; param?: { time?: ConfigType; board?: string } }
  | { mode: 'repostMessage'; param: { messageId: string; tweetType?: string } }
  | { mode: 'repostPost'; param: { postId: string; tweetType?: string } }
  | {
      mode: 'composeValueV2' | 'composeValueV1' | 'twitterThreadsValueV2' | 'twitterThreadsValueV1';
      param?: undefined;
    };

type ChannelsStream = Observable<readonly Pick<SocialProfile, 'id' | 'network'>[]>;
type AttachedPostRef = { messageId?: string; postId?: string; tweetLink?: string };

interface ComposePostApi {
  getAttachedPostInfo(spaceId: string, ref: AttachedPostRef): Observable<AttachedPost>;
}
interface PublishPostApi {
  fetchItem(postId: string, options?: { handledErrorStatuses: number[] }): Observable<PublishPost>;
}

/** Gives the ids of the channels that a board offers; of X alone when the flag is set. */
type GetBoardProfiles = (
  projectId: string | undefined,
  isTwitterOnly?: boolean,
) => Observable<string[] | undefined>;

type Sources = {
  spaceId$: Observable<string>;
  socialProfiles$: ChannelsStream;
  getBoardProfiles: GetBoardProfiles;
};

export type ComposeInitializerInput = Sources & {
  sanitizedRouteParams: ComposeRouteParams;
  spacePrefComposeValue$: Observable<OldestPostDraft | null>;
  spacePrefTwitterThreads$: Observable<OldestThreadDraft | null>;
  spacePrefComposeValueV1$: Observable<ComposeInitializerValue>;
  spacePrefComposeValueV2$: Observable<ComposeInitializerValue>;
  spacePrefTwitterThreadsV2$: Observable<ComposeInitializerValue>;
  api: {
    assetManagerApi: { getById(assetId: string): Observable<Asset> };
    publishPostApi: PublishPostApi;
    composePostApi: ComposePostApi;
    feedApi: { getFeedById(id: string): Observable<PublishFeedItem> };
    calendarEventApi: { fetchItem(id: string): Observable<CalendarEvent> };
    postGroupApi?: {
      fetchPostGroup(id: string): Observable<PostGroup>;
      fetchItemsByGroupId(id: string): Observable<PublishPost[]>;
    };
  };
};

// Forbidden or gone: the post only tells which channel is preferred.
const HANDLES_HIDDEN = { handledErrorStatuses: [403, 404] };

/**
 * The moment for which a post is planned from a day of the calendar: that day, a quarter of an hour from now by
 * the clock, or tomorrow when the day is past.
 */
export const getComposeTimeParamValue = (day?: ConfigType): string => {
  const now = serviceNow();
  const earliest = dayjs(now).add(PublishPostConstants.MINIMUM_SCHEDULE_BUFFER, 'minute');
  const candidate = dayjs(day ?? now)
    .hour(earliest.hour())
    .minute(earliest.minute());
  if (!candidate.isValid()) return earliest.add(1, 'day').toISOString();
  if (candidate.isAfter(earliest) || candidate.isSame(earliest, 'minute')) return candidate.toISOString();
  // On the night on which clocks are set back, the same time of today can be an hour ago.
  return (candidate.isSame(earliest, 'day') ? earliest : earliest.add(1, 'day')).toISOString();
};

const channelOf = (
  network: string | undefined,
  channels: readonly Pick<SocialProfile, 'id' | 'network'>[],
  preferredId?: string,
): string | undefined => {
  const candidates = channels.filter((channel) => channel.network === network);
  return (candidates.find(({ id }) => id === preferredId) ?? candidates[0])?.id;
};

/** A post or message of a network, and which of the member's channels will refer to it. */
export const getAttachedPost = (
  spaceId$: Observable<string>,
  composePostApi: ComposePostApi,
  ref: AttachedPostRef,
  socialProfiles$: ChannelsStream,
  tweetType?: string,
  preferredChannelId?: string,
): Observable<AttachedPostValue> =>
  spaceId$.pipe(
    take(1),
    switchMap((spaceId) => composePostApi.getAttachedPostInfo(spaceId, ref)),
    switchMap((post) =>
      socialProfiles$.pipe(
        take(1),
        map((channels) => ({
          post,
          network: post.network,
          tweetType,
          channelId: channelOf(post.network, channels, preferredChannelId),
        })),
      ),
    ),
  );

const photoCreditOf = ({ user }: AttachedPost) => (user?.username ? `📸: @${user.username}` : undefined);

/** An inbox message, and the member's first channel of its network. */
const getMessage = (
  { spaceId$, socialProfiles$ }: Sources,
  composePostApi: ComposePostApi,
  messageId: string,
) => getAttachedPost(spaceId$, composePostApi, { messageId }, socialProfiles$);

const getTimeAndBoard = (day: ConfigType | undefined, board$: ReturnType<GetBoardProfiles>) =>
  forkJoin({ time: of(getComposeTimeParamValue(day)), board: board$.pipe(take(1)) });

/** The value under its mode; the stored draft when there is none or when it cannot be had. */
const orDraft = <Value, Result>(
  value$: Observable<Value>,
  toResult: (value: NonNullable<Value>) => Result,
  draft$: Observable<Result>,
): Observable<Result> =>
  value$.pipe(
    switchMap((value) => (value === null || value === undefined ? draft$ : of(toResult(value)))),
    catchError(() => draft$),
    take(1),
  );

/** Turns the way in which the composer was reached into the one record that it starts from. */
export const composeInitializerResolve = (
  input: ComposeInitializerInput,
): Observable<ComposeInitializerValue> | undefined => {
  const { spaceId$, socialProfiles$, getBoardProfiles, api, sanitizedRouteParams: route } = input;
  const { assetManagerApi, publishPostApi, composePostApi, feedApi, calendarEventApi, postGroupApi } = api;
  const draft$ = input.spacePrefComposeValueV2$;
  const result = (mode: ComposePostInitializerMode) => (value: unknown) =>
    ({ mode, value }) as ComposeInitializerValue;
  const fetched = (value$: Observable<unknown>) => orDraft(value$, result(route.mode), draft$);

  switch (route.mode) {
    case 'postGroupId':
    case 'duplicatePostGroup':
      return postGroupApi
        ? forkJoin({
            postGroup: postGroupApi.fetchPostGroup(route.param),
            posts: postGroupApi.fetchItemsByGroupId(route.param),
          }).pipe(map(result(route.mode)))
        : throwError(() => new Error('Post Group initialization API is unavailable.'));
    case 'assetId': {
      const assets$ = route.param.map((id) =>
        assetManagerApi.getById(id).pipe(catchError(() => of(undefined))),
      );
      return fetched(
        spaceId$.pipe(
          take(1),
          switchMap(() => (assets$.length > 0 ? forkJoin(assets$) : of([]))),
          map((assets) => assets.filter((asset) => asset !== undefined)),
          map((assets) => (assets.length > 0 ? assets : null)),
        ),
      );
    }
    case 'postId':
    case 'duplicatePost':
      return fetched(publishPostApi.fetchItem(route.param));
    case 'feedId':
      return fetched(feedApi.getFeedById(route.param));
    case 'calendarEventId':
      return fetched(calendarEventApi.fetchItem(route.param));
    case 'time':
      return fetched(getTimeAndBoard(route.param?.time, getBoardProfiles(route.param?.board)));
    case 'tweetLink':
      return fetched(
        getTweetId(route.param)
          ? getAttachedPost(spaceId$, composePostApi, { tweetLink: route.param }, socialProfiles$)
          : of(null),
      );
    case 'twitterThreads':
      if (route.param?.time || route.param?.board) {
        return fetched(
          getTimeAndBoard(route.param.time, getBoardProfiles(route.param.board, true)).pipe(
            map((value) => ({ ...value, twitterThreads: true })),
          ),
        );
      }
      return combineLatest([input.spacePrefTwitterThreadsV2$, input.spacePrefTwitterThreads$]).pipe(
        take(1),
        map(
          ([newer, oldest]): ComposeInitializerValue =>
            newer.mode === 'twitterThreads' && oldest
              ? { mode: 'twitterThreadsValueV1', value: convertTwitterThreadsFormValuetoPageValue(oldest) }
              : newer,
        ),
      );
    case 'composeValueV2':
      return draft$;
    case 'composeValueV1':
      return combineLatest([input.spacePrefComposeValue$, input.spacePrefComposeValueV1$]).pipe(
        take(1),
        map(
          ([oldest, newer]): ComposeInitializerValue =>
            oldest && !newer.value
              ? { mode: 'composeValueV1', value: convertFormValuetoPageValue(oldest) }
              : newer,
        ),
      );
    case 'messageId':
      return fetched(
        getMessage(input, composePostApi, route.param).pipe(
          map(({ post, channelId }) => {
            const photoCredit = photoCreditOf(post);
            const text = post.text ?? '';
            return {
              text: photoCredit ? `${text}\n\n ${photoCredit}` : text,
              attachments: post.attachments ?? [],
              channelId,
              ...(photoCredit && { photoCredit }),
            };
          }),
        ),
      );
    case 'repostMessage': {
      const { messageId, tweetType } = route.param;
      return fetched(getAttachedPost(spaceId$, composePostApi, { messageId }, socialProfiles$, tweetType));
    }
    case 'repostPost': {
      const { postId, tweetType } = route.param;
      return fetched(
        publishPostApi.fetchItem(postId, HANDLES_HIDDEN).pipe(
          map(({ channel }) => channel?.id),
          catchError(() => of(undefined)),
          switchMap((channelId) =>
            getAttachedPost(spaceId$, composePostApi, { postId }, socialProfiles$, tweetType, channelId),
          ),
        ),
      );
    }
    case 'board':
      return fetched(getBoardProfiles(route.param).pipe(map((datasources) => ({ datasources }))));
    default:
      return undefined;
  }
};

type StoriesRouteParams =
  | { mode: 'postId' | 'duplicatePost' | 'messageId' | 'board'; param: string }
  | { mode: 'time'; param?: { time?: ConfigType; board?: string } }
  | { mode: 'composeStoriesValue'; param?: undefined };

type ComposeStoriesInitializerValue = { mode: ComposeStoriesInitializerMode; value: unknown };

/** The same for stories. */
export const composeStoriesInitializerResolve = (
  input: Sources & {
    sanitizedRouteParams: StoriesRouteParams;
    spacePrefComposeStoriesValue$: Observable<ComposeStoriesInitializerValue>;
    api: { publishPostApi: PublishPostApi; composePostApi: ComposePostApi };
  },
): Observable<ComposeStoriesInitializerValue> | undefined => {
  const { sanitizedRouteParams: route, api, spacePrefComposeStoriesValue$: draft$ } = input;
  const fetched = (value$: Observable<unknown>) =>
    orDraft(value$, (value) => ({ mode: route.mode, value }), draft$);

  switch (route.mode) {
    case 'postId':
    case 'duplicatePost':
      return fetched(api.publishPostApi.fetchItem(route.param));
    case 'board':
      return fetched(input.getBoardProfiles(route.param).pipe(map((datasources) => ({ datasources }))));
    case 'time':
      return fetched(getTimeAndBoard(route.param?.time, input.getBoardProfiles(route.param?.board)));
    case 'messageId':
      return fetched(
        getMessage(input, api.composePostApi, route.param).pipe(
          map(({ post, channelId }) => ({
            text: photoCreditOf(post) ?? '',
            attachments: post.attachments ?? [],
            channelId,
          })),
        ),
      );
    case 'composeStoriesValue':
      return draft$;
    default:
      return undefined;
  }
};
