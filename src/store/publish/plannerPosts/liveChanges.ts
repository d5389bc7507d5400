import {
  EMPTY,
  filter,
  ignoreElements,
  map,
  merge,
  mergeMap,
  type Observable,
  of,
  tap,
  withLatestFrom,
} from 'rxjs';
import { isUnavailableApiError } from '@/api/http/ApiError';
import type { StoredPublishPost } from '@/shared/records/publishPost';
import type { StoreAction } from '@/store/core/actions';
import { type EntityMap, entityOf } from '@/store/core/entityAdapter';
import { type Action$, isAnswer, isOfType } from '@/store/core/operators';
import { currentSpaceChannel, whenJoined } from '@/store/core/realtime/currentSpaceChannel';
import { createEarlyChanges } from '@/store/core/realtime/earlyChanges';
import { PusherConstants } from '@/store/core/realtime/PusherConstants';
import type { PusherChannel, PusherService } from '@/store/core/realtime/PusherService';
import { whileWatched } from '@/store/core/realtime/whileWatched';
import { whenToReadAgain } from '@/store/core/rereads';
import { plannerViewsActions } from '../plannerViews/actions';
import { postGroupsActions } from '../postGroups/actions';
import { plannerPostsActions } from './actions';

const { fetchItem, upsertMany } = plannerPostsActions;

const { PUBLISH_POST_DELETED_PUSHER_EVENT: deleted, PUBLISH_POST_UPDATED_PUSHER_EVENT: updated } =
  PusherConstants;

const reread = (id: string) => fetchItem(id, { restart: true });

const whenPostsArrive = (action$: Action$): Observable<readonly { id: string }[]> =>
  merge(
    action$.pipe(
      isOfType(upsertMany),
      map(({ payload: posts }) => posts),
    ),
    action$.pipe(
      isOfType(fetchItem.success),
      map(({ payload: post }) => [post]),
    ),
    action$.pipe(
      isOfType([postGroupsActions.fetchItem.success, postGroupsActions.reconcile]),
      map(({ payload: { posts } }) => posts),
    ),
  );

/** Reads held posts again when the service reports a change of them. */
export const liveChanges = (
  action$: Action$,
  spaceId$: Observable<string | undefined>,
  posts$: Observable<EntityMap<StoredPublishPost>>,
  pusher: PusherService | undefined,
  openPostId$: Observable<string | undefined> = of(undefined),
): Observable<StoreAction> => {
  const early = createEarlyChanges();

  const changes = (pusher: PusherService, channel: PusherChannel) =>
    merge(pusher.on(updated, channel), pusher.on(deleted, channel)).pipe(
      withLatestFrom(posts$),
      mergeMap(([{ eventName, data }, posts]): StoreAction[] => {
        const { id } = data;
        if (typeof id !== 'string' || !id) return [];
        if (!entityOf(posts, id)) {
          early.note(id);
          return [];
        }
        return eventName === deleted
          ? [reread(id), plannerViewsActions.removePostFromViews({ postId: id })]
          : [reread(id)];
      }),
    );
  // What was told while the connection was lost never comes.
  const afterLoss = (pusher: PusherService, channel: PusherChannel) =>
    whenJoined(pusher, channel).pipe(
      withLatestFrom(openPostId$),
      mergeMap(([, id]) => (id ? [reread(id)] : [])),
    );
  const refused$ = whenToReadAgain(
    action$,
    fetchItem,
    ({ payload }) => payload,
    ({ meta }) => meta?.restart === true,
  ).pipe(map(({ payload: id }) => reread(id)));

  return merge(
    whileWatched(action$, plannerPostsActions, spaceId$, () =>
      currentSpaceChannel(pusher, spaceId$, 'publishChannel').pipe(
        mergeMap((channel) =>
          pusher ? merge(changes(pusher, channel), afterLoss(pusher, channel), refused$) : EMPTY,
        ),
      ),
    ),
    // A late answer, or several, may bring back a post that is gone.
    action$.pipe(
      isAnswer(fetchItem.fail),
      filter(({ payload }) => isUnavailableApiError(payload)),
      tap(({ meta }) => early.note(meta.payload)),
      ignoreElements(),
    ),
    whenPostsArrive(action$).pipe(
      mergeMap((posts) => early.take(posts.map(({ id }) => id))),
      map(reread),
    ),
  );
};
