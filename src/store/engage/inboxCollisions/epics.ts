import {
  catchError,
  concat,
  debounceTime,
  defer,
  EMPTY,
  filter,
  map,
  merge,
  mergeMap,
  NEVER,
  type Observable,
  of,
  switchMap,
  take,
  takeUntil,
  timer,
  withLatestFrom,
} from 'rxjs';
import { livedTime } from '@/platform/steadyTime';
import { CollisionType } from '@/shared/constants/EngageConstants';
import { isId } from '@/shared/utils/isId';
import { isActionOf } from '@/store/core/actions';
import { type Action$, isOfType, switchMapByKey } from '@/store/core/operators';
import { PusherConstants } from '@/store/core/realtime/PusherConstants';
import type { PusherChannel, PusherService } from '@/store/core/realtime/PusherService';
import { pusherActions } from '@/store/core/realtime/pusherActions';
import { inboxConversationsActions } from '../inboxConversations/actions';
import { type CollisionSignal, inboxCollisionsActions } from './actions';

const { addCollision, deactivateCollision, pushCollision, removeAll, removeCollision } =
  inboxCollisionsActions;
const { PUSHER_COLLISION_EVENT_NAME } = PusherConstants;

const ACTIVE_MS = 20_000;
const KNOWN_MS = 300_000;

type SpaceId$ = Observable<string | undefined>;

/** Works on the channel where the members of the current space, or of the next one, meet, and ends with the space. */
const inCurrentSpace = <T>(
  spaceId$: SpaceId$,
  pusher: PusherService | undefined,
  work: (pusher: PusherService, channel: PusherChannel, spaceId: string) => Observable<T>,
): Observable<T> =>
  pusher
    ? spaceId$.pipe(
        filter(isId),
        take(1),
        mergeMap((spaceId) =>
          pusher.spaceChannel(spaceId).pipe(
            take(1),
            mergeMap((channel) => (channel ? work(pusher, channel, spaceId) : EMPTY)),
            takeUntil(spaceId$.pipe(filter((current) => current !== spaceId))),
          ),
        ),
        catchError(() => EMPTY),
      )
    : EMPTY;

/** Other apps send these: only what is well formed counts. */
const isSignal = (data: Partial<CollisionSignal> | null): data is CollisionSignal =>
  typeof data?.conversationId === 'string' &&
  typeof data.collisionType === 'number' &&
  CollisionType[data.collisionType] !== undefined;

/** Also over a sleep of the phone, whose timers may stand still. */
const after = (milliseconds: number, comeback$: Observable<unknown>) =>
  defer(() => {
    const start = livedTime();
    const isOver = () => livedTime() - start >= milliseconds;
    return merge(timer(milliseconds), comeback$.pipe(filter(isOver))).pipe(take(1));
  });

const lifeOf = (
  { conversationId, collisionType }: CollisionSignal,
  userId: string,
  comeback$: Observable<unknown>,
) =>
  merge(
    of(addCollision({ conversationId, collisionType, userId })),
    after(ACTIVE_MS, comeback$).pipe(map(() => deactivateCollision({ conversationId, userId }))),
    after(ACTIVE_MS + KNOWN_MS, comeback$).pipe(map(() => removeCollision(userId))),
  );

const announce = (spaceId$: SpaceId$, pusher: PusherService | undefined, signal: CollisionSignal) =>
  inCurrentSpace(spaceId$, pusher, ({ spaceChannelId }, _channel, spaceId) =>
    of(
      pusherActions.triggerEvent({
        eventName: PUSHER_COLLISION_EVENT_NAME,
        data: JSON.stringify(signal),
        channelName: spaceChannelId(spaceId),
      }),
    ),
  );

export const inboxCollisionsEpics = {
  /** One listener at a time: a stop or a new start ends it with all that it has under way. */
  syncInit: (
    action$: Action$,
    spaceId$: SpaceId$,
    pusher: PusherService | undefined,
    memberId$: Observable<string | undefined>,
    isRelease: boolean,
    /** When what waits need wait no longer. */
    comeback$: Observable<unknown> = NEVER,
  ) => {
    const starts = [inboxConversationsActions.syncInit, inboxCollisionsActions.syncInit];
    const stops = [inboxConversationsActions.syncCancel, inboxCollisionsActions.syncCancel];
    const signals = (service: PusherService, channel: PusherChannel) =>
      service.on<Partial<CollisionSignal>>(PUSHER_COLLISION_EVENT_NAME, channel).pipe(
        withLatestFrom(memberId$),
        // The realtime service vouches for the sender, the data does not. A developer also sees what they do.
        mergeMap(([{ data, metadata }, memberId]) => {
          const userId = metadata?.user_id;
          return userId && isSignal(data) && !(isRelease && userId === memberId) ? [{ data, userId }] : [];
        }),
        switchMapByKey(
          ({ userId }) => userId,
          ({ data, userId }) => lifeOf(data, userId, comeback$),
        ),
      );
    return action$.pipe(
      isOfType([...starts, ...stops]),
      switchMap((action) =>
        isActionOf(stops, action)
          ? EMPTY
          : inCurrentSpace(spaceId$, pusher, (service, channel) =>
              concat(of(removeAll()), signals(service, channel)),
            ),
      ),
    );
  },

  /** Whoever leafs through conversations is at the last one only. */
  pushConversationViewCollision: (action$: Action$, spaceId$: SpaceId$, pusher: PusherService | undefined) =>
    action$.pipe(
      isOfType(inboxConversationsActions.setCurrentItemId),
      debounceTime(300),
      mergeMap(({ payload: { id } }) =>
        id ? announce(spaceId$, pusher, { collisionType: CollisionType.View, conversationId: id }) : EMPTY,
      ),
    ),

  pushConversationTypingCollision: (
    action$: Action$,
    spaceId$: SpaceId$,
    pusher: PusherService | undefined,
  ) =>
    action$.pipe(
      isOfType(pushCollision),
      mergeMap(({ payload }) => (payload ? announce(spaceId$, pusher, payload) : EMPTY)),
    ),
};
