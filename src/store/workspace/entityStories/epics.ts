import {
  catchError,
  EMPTY,
  filter,
  map,
  merge,
  mergeMap,
  NEVER,
  type Observable,
  switchMap,
  takeUntil,
  withLatestFrom,
} from 'rxjs';
import type { EntityApiService } from '@/api/commonServices';
import { isArrivalOf, type Sent } from '@/core/drafts/Draft';
import { drafts } from '@/core/drafts/drafts';
import type { Story } from '@/shared/records/story';
import type { StoreAction } from '@/store/core/actions';
import type { EntityMap } from '@/store/core/entityAdapter';
import { whenOrganizationEnds } from '@/store/core/lifetimes';
import { type Action$, isOfType } from '@/store/core/operators';
import { currentSpaceChannel, whenListeningBegins } from '@/store/core/realtime/currentSpaceChannel';
import { PusherConstants } from '@/store/core/realtime/PusherConstants';
import type { PusherChannel, PusherService } from '@/store/core/realtime/PusherService';
import { bringsRecord, read, readEach, writeEach } from '@/store/core/requests';
import { retryLater, whenToReadAgain } from '@/store/core/rereads';
import { sendOnce } from '@/store/core/sendOnce';
import { storiesActions } from '../stories/actions';
import { storiesUtils } from '../stories/storiesUtils';
import { type EntityStory, entityStoriesActions } from './actions';
import { withOpenRecord } from './withOpenRecord';

const {
  createItem,
  createReaction,
  deleteItem,
  deleteReacton,
  editItem,
  fetchItem,
  fetchStoryItem,
  getBulkEntityStories,
  markExternal,
  stateLoaded,
  stateLoading,
  syncCancel,
  syncInit,
} = entityStoriesActions;

const { extractNormalizedStoriesActions } = storiesUtils;

/** The feed of a record as the store holds it now, first value at once. */
type FeedLookup = (entityId: string) => Observable<EntityStory | undefined>;

/** The feed with the story, as it is when the answer arrives, so that parallel answers add up; then the story. */
const addToFeed = (
  [story, feed]: [Story, EntityStory | undefined],
  succeed: (feed: { id: string; storyIds: string[] }) => StoreAction,
  id: string,
) => [
  succeed({ id, storyIds: [...new Set([...(feed?.storyIds ?? []), story.id])] }),
  ...extractNormalizedStoriesActions(story),
];

type StoryEvent = {
  story: string;
  entity?: string | null;
  parentEntity?: string | null;
  isEntityDeleted?: boolean;
};

/** The feeds that a story event touches, of those that the store holds. */
const touchedFeeds = ({ entity, parentEntity }: StoryEvent, feeds: EntityMap<EntityStory>) =>
  [entity, parentEntity].filter((id) => typeof id === 'string').filter((id) => Object.hasOwn(feeds, id));

const listenToStories = (
  pusher: PusherService,
  channel: PusherChannel,
  feeds$: Observable<EntityMap<EntityStory>>,
) => {
  const on = (eventName: string) =>
    pusher.on<StoryEvent>(eventName, channel).pipe(
      map(({ data }) => data),
      withLatestFrom(feeds$),
    );
  return merge(
    merge(on(PusherConstants.STORY_CREATED_EVENT_NAME), on(PusherConstants.STORY_UPDATED_EVENT_NAME)).pipe(
      filter(([event]) => !event.isEntityDeleted),
      mergeMap(([event, feeds]) =>
        touchedFeeds(event, feeds).map((id) => fetchStoryItem({ id, storyId: event.story })),
      ),
    ),
    on(PusherConstants.STORY_DELETED_EVENT_NAME).pipe(
      mergeMap(([event, feeds]) =>
        // Another member's deletion: no request of this app waits for it, hence the empty meta.
        touchedFeeds(event, feeds).map((id) => deleteItem.success({ id, storyId: event.story }, {} as never)),
      ),
    ),
  );
};

/** The answer to a reaction is the story's whole list of them. */
const replaceReactions = (
  reactions: unknown[],
  succeed: (reactions: unknown[]) => StoreAction,
  { payload: { id } }: StoreAction<{ id: string }>,
) => [storiesActions.updateOne({ id, changes: { reactions } }), succeed(reactions)];

/** Reads a whole feed, and once more when it has changed meanwhile, which the answer may not know. */
const readFeed = (
  action$: Action$,
  ask: (feedId: string) => Observable<Story[]>,
  options: { loading?: typeof stateLoading } = {},
) => {
  const storyChanged$ = action$.pipe(
    isOfType([editItem.success, markExternal.success, createReaction.success, deleteReacton.success]),
  );
  const whenToldByOthers = (reading: ReturnType<typeof fetchItem>) =>
    action$.pipe(
      isOfType([createItem.success, deleteItem.success, fetchStoryItem.success]),
      filter(({ payload }) => payload.id === reading.payload),
    );
  return read(action$, fetchItem, ({ payload: id }) => ask(id), {
    ...options,
    recordOf: ({ payload: id }) => id,
    changed: (reading) => merge(whenToldByOthers(reading), storyChanged$),
    until: whenOrganizationEnds(action$),
    results: (stories, succeed, { payload: id }) => [
      succeed({ id, storyIds: [...new Set(stories.map((story) => story.id))] }),
      ...extractNormalizedStoriesActions(stories),
      stateLoaded(true),
    ],
  });
};

export const entityStoriesEpics = {
  fetchItem: (action$: Action$, entityApi: EntityApiService) =>
    action$.pipe(
      isOfType(fetchItem),
      mergeMap(readFeed(action$, (id) => entityApi.getEntityStories(id), { loading: stateLoading })),
    ),

  fetchStoryItem: (action$: Action$, feedOf: FeedLookup, entityApi: EntityApiService) =>
    readEach(
      action$,
      fetchStoryItem,
      ({ payload }) =>
        entityApi
          .getEntityStory(payload.id, payload.storyId)
          .pipe(bringsRecord(payload.storyId), withLatestFrom(feedOf(payload.id))),
      {
        recordOf: ({ payload }) => `${payload.id} ${payload.storyId}`,
        changed: NEVER,
        until: whenOrganizationEnds(action$),
        results: (answer, succeed, { payload }) => addToFeed(answer, succeed, payload.id),
      },
    ),

  createItem: (
    action$: Action$,
    feedOf: FeedLookup,
    entityApi: EntityApiService,
    /** Tells the member's own note among equal ones, when its answer was lost. */
    memberId$: Observable<string | undefined> = NEVER,
  ) =>
    writeEach(
      action$,
      createItem,
      ({ payload: { id, story } }) => {
        const answer$ = entityApi.createStory(id, story).pipe(
          // What has no id does not tell that it was taken.
          bringsRecord(id, ({ id: storyId }) => storyId && { id }),
        );
        const find = (sent: Sent) =>
          entityApi.getEntityStories(id).pipe(
            withLatestFrom(memberId$),
            mergeMap(([stories, memberId]) =>
              stories.filter(
                ({ actor, createdAt = '', text }) =>
                  actor?.userId === memberId && isArrivalOf(sent, { text, createdAt: Date.parse(createdAt) }),
              ),
            ),
          );
        const draft = drafts.of(id, 'note');
        return draft.deliver(story.text, answer$, sendOnce(draft, find)).pipe(withLatestFrom(feedOf(id)));
      },
      {
        until: whenOrganizationEnds(action$),
        results: (answer, succeed, { payload }) => addToFeed(answer, succeed, payload.id),
      },
    ),

  deleteItem: (action$: Action$, entityApi: EntityApiService) =>
    writeEach(action$, deleteItem, ({ payload }) => entityApi.deleteStory(payload.id), {
      results: (_done, succeed, { payload: { id: storyId, entity } }) => [
        succeed({ id: entity as string, storyId }),
        storiesActions.removeOne(storyId),
      ],
    }),

  markExternal: (action$: Action$, entityApi: EntityApiService) =>
    writeEach(
      action$,
      markExternal,
      ({ payload: { storyId, external } }) => entityApi.markExternal(storyId, external),
      {
        results: (_done, succeed, { payload: { storyId, external } }) => [
          succeed({ storyId }),
          storiesActions.updateOne({ id: storyId, changes: { external } }),
        ],
      },
    ),

  editItem: (action$: Action$, entityApi: EntityApiService) =>
    writeEach(action$, editItem, ({ payload: { id, text } }) => entityApi.editStory(id, text), {
      results: (story, succeed, { payload }) => [
        storiesActions.updateOne({
          id: story.id ?? payload.id,
          changes: { text: story.text ?? payload.text, textTags: story.textTags },
        }),
        succeed(story),
      ],
    }),

  createReaction: (action$: Action$, entityApi: EntityApiService) =>
    writeEach(
      action$,
      createReaction,
      ({ payload: { id, reaction } }) => entityApi.createReaction(id, reaction),
      { results: replaceReactions },
    ),

  deleteReaction: (action$: Action$, entityApi: EntityApiService) =>
    writeEach(
      action$,
      deleteReacton,
      ({ payload: { id, reaction } }) => entityApi.deleteReaction(id, reaction),
      { results: replaceReactions },
    ),

  getBulkEntityStories: (action$: Action$, entityApi: EntityApiService) =>
    readEach(action$, getBulkEntityStories, ({ payload: ids }) => entityApi.getBulkEntityStories(ids), {
      mayBeEmpty: true,
      until: whenOrganizationEnds(action$),
      results: (storiesByEntity, succeed) => [
        succeed(storiesByEntity),
        ...extractNormalizedStoriesActions(Object.values(storiesByEntity).flat()),
      ],
    }),

  /** Keeps the feeds that the store holds in step with the current space's story channel. */
  syncInit: (
    action$: Action$,
    pusher: PusherService | undefined,
    spaceId$: Observable<string | undefined>,
    feeds$: Observable<EntityMap<EntityStory>>,
  ) =>
    action$.pipe(
      isOfType(syncInit),
      mergeMap(() => {
        if (!pusher) return EMPTY;
        const refused$ = whenToReadAgain(
          action$,
          fetchStoryItem,
          ({ payload }) => `${payload.id} ${payload.storyId}`,
        ).pipe(map(({ payload }) => fetchStoryItem(payload)));
        return currentSpaceChannel(pusher, spaceId$, 'storyChannel').pipe(
          mergeMap((channel) => merge(listenToStories(pusher, channel, feeds$), refused$)),
          // Covers the wait for the channel too, so that two quick starts leave one listener.
          takeUntil(action$.pipe(isOfType([syncCancel, syncInit]))),
          catchError(() => EMPTY),
        );
      }),
    ),
};

/**
 * Reads the feed that a screen asked for last once more, without a word, when somebody begins to listen again: between
 * two screens, and without a connection, nobody hears of a colleague's note. Screens show a record also when its notes
 * were refused, so these come then, too.
 */
export const catchUp = (
  action$: Action$,
  pusher: PusherService | undefined,
  spaceId$: Observable<string | undefined>,
  entityApi: EntityApiService,
) => {
  const readQuietly = readFeed(action$, (id) => entityApi.getEntityStories(id).pipe(retryLater()));
  return whenListeningBegins(action$, entityStoriesActions, pusher, spaceId$, 'storyChannel').pipe(
    withOpenRecord(action$),
    switchMap((id) => readQuietly(fetchItem(id))),
  );
};
