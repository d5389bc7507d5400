import {
  catchError,
  concat,
  EMPTY,
  filter,
  map,
  merge,
  mergeMap,
  type Observable,
  of,
  take,
  takeUntil,
  withLatestFrom,
} from 'rxjs';
import type { EntityApiService } from '@/api/commonServices';
import type { ApiError } from '@/api/http/ApiError';
import type { Story } from '@/shared/records/story';
import type { EntityMap } from '@/store/core/entityAdapter';
import { type Action$, isOfType } from '@/store/core/operators';
import { currentSpaceChannel } from '@/store/core/realtime/currentSpaceChannel';
import { PusherConstants } from '@/store/core/realtime/PusherConstants';
import type { PusherChannel, PusherService } from '@/store/core/realtime/PusherService';
import { storiesActions } from '../stories/actions';
import { storiesUtils } from '../stories/storiesUtils';
import { type EntityStory, entityStoriesActions } from './actions';

const {
  createItem,
  createItemFail,
  createItemSuccess,
  createReaction,
  createReactionFail,
  createReactionSuccess,
  deleteItem,
  deleteItemFail,
  deleteItemSuccess,
  deleteReacton,
  deleteReactonFail,
  deleteReactonSuccess,
  editItem,
  editItemFail,
  editItemSuccess,
  fetchItem,
  fetchItemFail,
  fetchItemSuccess,
  fetchStoryItem,
  fetchStoryItemFail,
  fetchStoryItemSuccess,
  getBulkEntityStories,
  getBulkEntityStoriesFail,
  getBulkEntityStoriesSuccess,
  markExternal,
  markExternalFail,
  markExternalSuccess,
  stateLoaded,
  stateLoading,
  syncCancel,
  syncInit,
} = entityStoriesActions;

const { extractNormalizedStoriesActions } = storiesUtils;

/** The feed of a record as the store holds it now, first value at once. */
type FeedLookup = (entityId: string) => Observable<EntityStory | undefined>;

/** Adds one story to its feed as the feed is when the answer arrives, so that parallel answers add up. */
const addToFeed = (
  feedOf: FeedLookup,
  entityId: string,
  story: Story,
  success: (feed: { id: string; storyIds: string[] }) => ReturnType<typeof fetchStoryItemSuccess>,
) =>
  feedOf(entityId).pipe(
    take(1),
    mergeMap((feed) => {
      const storyIds = [...new Set([...(feed?.storyIds ?? []), story.id])];
      return [success({ id: entityId, storyIds }), ...extractNormalizedStoriesActions(story)];
    }),
  );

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
        touchedFeeds(event, feeds).map((id) => deleteItemSuccess({ id, storyId: event.story }, {})),
      ),
    ),
  );
};

export const entityStoriesEpics = {
  fetchItem: (action$: Action$, entityApi: EntityApiService) =>
    action$.pipe(
      isOfType(fetchItem),
      mergeMap((action) =>
        concat(
          of(stateLoading(true)),
          entityApi.getEntityStories(action.payload).pipe(
            mergeMap((stories) => [
              fetchItemSuccess(
                { id: action.payload, storyIds: [...new Set(stories.map(({ id }) => id))] },
                action,
              ),
              ...extractNormalizedStoriesActions(stories),
              stateLoaded(true),
            ]),
            catchError((error: ApiError) => of(fetchItemFail(error, action))),
          ),
          of(stateLoading(false)),
        ),
      ),
    ),

  fetchStoryItem: (action$: Action$, feedOf: FeedLookup, entityApi: EntityApiService) =>
    action$.pipe(
      isOfType(fetchStoryItem),
      mergeMap((action) => {
        const { id, storyId } = action.payload;
        return entityApi.getEntityStory(id, storyId).pipe(
          mergeMap((story) => addToFeed(feedOf, id, story, (feed) => fetchStoryItemSuccess(feed, action))),
          catchError((error: ApiError) => of(fetchStoryItemFail(error, action))),
        );
      }),
    ),

  createItem: (action$: Action$, feedOf: FeedLookup, entityApi: EntityApiService) =>
    action$.pipe(
      isOfType(createItem),
      mergeMap((action) => {
        const { id, story: newStory } = action.payload;
        return entityApi.createStory(id, newStory).pipe(
          mergeMap((story) => addToFeed(feedOf, id, story, (feed) => createItemSuccess(feed, action))),
          catchError((error: ApiError) => of(createItemFail(error, action))),
        );
      }),
    ),

  deleteItem: (action$: Action$, entityApi: EntityApiService) =>
    action$.pipe(
      isOfType(deleteItem),
      mergeMap((action) => {
        const { id: storyId, entity } = action.payload;
        return entityApi.deleteStory(storyId).pipe(
          mergeMap(() => [
            deleteItemSuccess({ id: entity as string, storyId }, action),
            storiesActions.removeOne(storyId),
          ]),
          catchError((error: ApiError) => of(deleteItemFail(error, action))),
        );
      }),
    ),

  markExternal: (action$: Action$, entityApi: EntityApiService) =>
    action$.pipe(
      isOfType(markExternal),
      mergeMap((action) => {
        const { storyId, external } = action.payload;
        return entityApi.markExternal(storyId, external).pipe(
          mergeMap(() => [
            markExternalSuccess({ storyId }, action),
            storiesActions.updateOne({ id: storyId, changes: { external } }),
          ]),
          catchError((error: ApiError) => of(markExternalFail(error, action))),
        );
      }),
    ),

  editItem: (action$: Action$, entityApi: EntityApiService) =>
    action$.pipe(
      isOfType(editItem),
      mergeMap((action) =>
        entityApi.editStory(action.payload.id, action.payload.text).pipe(
          mergeMap((story) => [
            storiesActions.updateOne({
              id: story.id,
              changes: { text: story.text, textTags: story.textTags },
            }),
            editItemSuccess(story, action),
          ]),
          catchError((error: ApiError) => of(editItemFail(error, action))),
        ),
      ),
    ),

  createReaction: (action$: Action$, entityApi: EntityApiService) =>
    action$.pipe(
      isOfType(createReaction),
      mergeMap((action) => {
        const { id, reaction } = action.payload;
        return entityApi.createReaction(id, reaction).pipe(
          mergeMap((reactions) => [
            storiesActions.updateOne({ id, changes: { reactions } }),
            createReactionSuccess(reactions, action),
          ]),
          catchError((error: ApiError) => of(createReactionFail(error, action))),
        );
      }),
    ),

  deleteReaction: (action$: Action$, entityApi: EntityApiService) =>
    action$.pipe(
      isOfType(deleteReacton),
      mergeMap((action) => {
        const { id, reaction } = action.payload;
        return entityApi.deleteReaction(id, reaction).pipe(
          mergeMap((reactions) => [
            storiesActions.updateOne({ id, changes: { reactions } }),
            deleteReactonSuccess(reactions, action),
          ]),
          catchError((error: ApiError) => of(deleteReactonFail(error, action))),
        );
      }),
    ),

  getBulkEntityStories: (action$: Action$, entityApi: EntityApiService) =>
    action$.pipe(
      isOfType(getBulkEntityStories),
      mergeMap((action) =>
        entityApi.getBulkEntityStories(action.payload).pipe(
          mergeMap((storiesByEntity) => [
            getBulkEntityStoriesSuccess(storiesByEntity, action),
            ...extractNormalizedStoriesActions(Object.values(storiesByEntity).flat()),
          ]),
          catchError((error: ApiError) => of(getBulkEntityStoriesFail(error, action))),
        ),
      ),
    ),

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
        return currentSpaceChannel(pusher, spaceId$, 'storyChannel').pipe(
          mergeMap((channel) => listenToStories(pusher, channel, feeds$)),
          // Covers the wait for the channel too, so that two quick starts leave one listener.
          takeUntil(action$.pipe(isOfType([syncCancel, syncInit]))),
          catchError(() => EMPTY),
        );
      }),
    ),
};
