import {
  catchError,
  defer,
  EMPTY,
  filter,
  map,
  merge,
  mergeMap,
  type Observable,
  startWith,
  switchMap,
  take,
  takeUntil,
} from 'rxjs';
import { isId } from '@/shared/utils/isId';
import { type ActionCreator, isActionOf } from '../actions';
import { type Action$, isOfType } from '../operators';
import { PusherConstants } from './PusherConstants';
import type { PusherChannel, PusherService } from './PusherService';

type SpaceChannel =
  'spaceChannel' | 'engageChannel' | 'publishChannel' | 'storyChannel' | 'assetManagerChannel';

/** One channel of the current space, or of the next one chosen. Nothing comes where no service is. */
export const currentSpaceChannel = (
  pusher: PusherService | undefined,
  spaceId$: Observable<string | undefined>,
  channel: SpaceChannel,
): Observable<PusherChannel> =>
  pusher
    ? spaceId$.pipe(
        filter(isId),
        take(1),
        mergeMap((spaceId) => pusher[channel](spaceId).pipe(take(1))),
      )
    : EMPTY;

/** Emits each time that the channel is joined from now on: what was told there until then never comes. */
export const whenJoined = (pusher: PusherService, channel: PusherChannel): Observable<unknown> =>
  defer(() => {
    let isJoinedAlready = true;
    const joined$ = pusher.on(PusherConstants.PUSHER_SUBSCRIPTION_SUCCESS, channel);
    return merge(
      joined$.pipe(filter(() => !isJoinedAlready)),
      defer(() => {
        isJoinedAlready = false;
        return EMPTY;
      }),
    );
  });

type Sync = { syncInit: ActionCreator; syncCancel: ActionCreator };

/**
 * Emits when somebody begins to listen to a channel of the current space, and each time that it is joined again: what
 * was told there until then is not known.
 */
export const whenListeningBegins = (
  action$: Action$,
  { syncInit, syncCancel }: Sync,
  pusher: PusherService | undefined,
  spaceId$: Observable<string | undefined>,
  channelName: SpaceChannel,
): Observable<unknown> =>
  action$.pipe(
    isOfType([syncInit, syncCancel]),
    switchMap((action) =>
      pusher && isActionOf(syncInit, action)
        ? currentSpaceChannel(pusher, spaceId$, channelName).pipe(
            switchMap((channel) => whenJoined(pusher, channel).pipe(startWith(undefined))),
            catchError(() => EMPTY),
          )
        : EMPTY,
    ),
  );

/** The data of one kind of event in the current space. Each start adds a listener, and a stop ends them all. */
export const currentSpaceEvents = (
  action$: Action$,
  { syncInit, syncCancel }: Sync,
  pusher: PusherService | undefined,
  spaceId$: Observable<string | undefined>,
  eventName: string,
  channelName: SpaceChannel = 'spaceChannel',
) =>
  action$.pipe(
    isOfType(syncInit),
    mergeMap(() =>
      currentSpaceChannel(pusher, spaceId$, channelName).pipe(
        mergeMap((channel) => pusher?.on(eventName, channel) ?? EMPTY),
        takeUntil(action$.pipe(isOfType(syncCancel))),
        catchError(() => EMPTY),
      ),
    ),
    map(({ data }) => data),
  );
