import {
  catchError,
  concatMap,
  defer,
  EMPTY,
  filter,
  from,
  ignoreElements,
  map,
  mergeMap,
  type Observable,
  pairwise,
  startWith,
  switchMap,
} from 'rxjs';
import type { StoreAction } from '../../core/actions';
import { type Action$, isOfType } from '../../core/operators';
import type { PusherService } from '../../core/realtime/PusherService';
import { pusherActions } from '../../core/realtime/pusherActions';
import { assetsActions } from '../../projects/assets/actions';
import { entityStoriesActions } from '../../workspace/entityStories/actions';
import { entityTaggingsActions } from '../../workspace/entityTaggings/actions';
import { entityWatchersActions } from '../../workspace/entityWatchers/actions';
import { spacesActions } from '../../workspace/spaces/actions';

const { subscribeSpace, triggerEvent, unsubscribeSpace } = pusherActions;

const leave = (spaceId: string): StoreAction[] => [
  unsubscribeSpace(spaceId),
  spacesActions.syncCancel(spaceId),
  entityTaggingsActions.syncCancel(),
  entityWatchersActions.syncCancel(),
  entityStoriesActions.syncCancel(),
  assetsActions.syncCancel(),
];

const enter = (spaceId: string): StoreAction[] => [
  subscribeSpace(spaceId),
  spacesActions.syncInit(spaceId),
  entityTaggingsActions.syncInit(),
  entityWatchersActions.syncInit(),
  entityStoriesActions.syncInit(),
  assetsActions.syncInit(),
];

/** A channel that cannot be had must not end the epic; the service itself tries again. */
const quietly = (work: () => Observable<unknown> | Promise<unknown> | undefined): Observable<never> =>
  defer(() => work() ?? EMPTY).pipe(
    ignoreElements(),
    catchError(() => EMPTY),
  );

/** Live updates follow the current space. */
export const pusherEpics = {
  selectActiveSpace: (action$: Action$) =>
    action$.pipe(
      isOfType(spacesActions.setCurrentItemId),
      map(({ payload }) => payload.id),
      startWith(undefined),
      pairwise(),
      concatMap(([before, now]) =>
        from([...(before && before !== now ? leave(before) : []), ...(now ? enter(now) : [])]),
      ),
    ),

  /** The latest space wins: a channel that never comes holds nobody back. */
  subscribeSpace: (action$: Action$, pusher?: PusherService) =>
    action$.pipe(
      isOfType(subscribeSpace),
      filter(({ payload }) => !!payload),
      switchMap(({ payload }) => quietly(() => pusher?.spaceChannel(payload as string))),
    ),

  unsubscribeSpace: (action$: Action$, pusher?: PusherService) =>
    action$.pipe(
      isOfType(unsubscribeSpace),
      filter(({ payload }) => !!payload),
      mergeMap(({ payload }) => quietly(() => pusher?.unsubscribe(pusher.spaceChannelId(payload as string)))),
    ),

  triggerEvent: (action$: Action$, pusher?: PusherService) =>
    action$.pipe(
      isOfType(triggerEvent),
      mergeMap(({ payload: { eventName, data, channelName } }) =>
        quietly(() => {
          pusher?.trigger(eventName, data, channelName);
          return undefined;
        }),
      ),
    ),
};
