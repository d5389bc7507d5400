import {
  catchError,
  concatMap,
  distinctUntilChanged,
  EMPTY,
  filter,
  map,
  mergeMap,
  type Observable,
  range,
  retry,
  switchMap,
  take,
  takeUntil,
  toArray,
  withLatestFrom,
} from 'rxjs';
import type { PlannerViewApiService } from '@/api/publishServices';
import { CommonConstants } from '@/shared/constants/CommonConstants';
import type { PlannerView } from '@/shared/records/plannerView';
import type { StoreAction } from '@/store/core/actions';
import { entityOf } from '@/store/core/entityAdapter';
import type { Action$ } from '@/store/core/operators';
import { currentSpaceChannel, whenJoined } from '@/store/core/realtime/currentSpaceChannel';
import type { PusherService } from '@/store/core/realtime/PusherService';
import { whileWatched } from '@/store/core/realtime/whileWatched';
import { plannerPostsActions } from '../plannerPosts/actions';
import { HANDLED_STATUSES, toAllPostsPage, toPage, toQuery } from './pages';
import type { PlannerViewsState } from './reducer';

/**
 * Brings the shown list up to date whenever the space is connected: what changed before that was never told. The
 * list is read as far as it reaches, and stays in place until then.
 */
export const catchUp = (
  action$: Action$,
  spaceId$: Observable<string | undefined>,
  state$: Observable<PlannerViewsState>,
  plannerApi: PlannerViewApiService,
  pusher: PusherService | undefined,
) => {
  const ask = (spaceId: string, view: PlannerView, state: PlannerViewsState) => {
    const { request } = state.allPostsPaging;
    if (view.id === 'all' && request) {
      return plannerApi
        .getAllPosts(request.spaceId, request.params)
        .pipe(map((page) => ({ posts: page.posts, actions: toAllPostsPage(page, false) })));
    }
    const { API_LIST_ITEMS_LIMIT: pageSize } = CommonConstants;
    return range(0, Math.ceil(view.postIds.length / pageSize) || 1).pipe(
      map((page) => toQuery({ viewId: view.id, state }, page * pageSize)),
      concatMap((query) => plannerApi.getPostsByView(spaceId, view.id, query, HANDLED_STATUSES)),
      toArray(),
      map((pages) => pages.flat()),
      map((posts) => ({ posts, actions: toPage(view.id, posts, { append: false, loaded: false }) })),
    );
  };

  const readAgain = (spaceId: string, viewId: string) => {
    const viewIn = ({ entities }: PlannerViewsState) => entityOf(entities, viewId);
    const isBusy = (state: PlannerViewsState) => Boolean(state.loading || viewIn(state)?.loading);
    return state$.pipe(
      // Once more when a post has left the list meanwhile, and after a page that was asked for before: both may tell
      // of what has changed since.
      distinctUntilChanged(
        (before, now) => viewIn(before)?.postIds === viewIn(now)?.postIds && isBusy(before) === isBusy(now),
      ),
      switchMap((state) => {
        const view = viewIn(state);
        if (!view || isBusy(state)) return EMPTY;
        return ask(spaceId, view, state).pipe(
          retry({ count: 5, delay: CommonConstants.API_SYNC_DELAY }),
          map((answer) => ({ ...answer, view })),
        );
      }),
      takeUntil(state$.pipe(filter((state) => !viewIn(state)))),
      take(1),
      mergeMap(({ posts, actions, view }) => {
        const listed = new Set(posts.map(({ id }) => id));
        // Deleted, or in another state: only the post itself can tell.
        const left = view.postIds.filter((id) => !listed.has(id));
        return [...actions, ...left.map((id) => plannerPostsActions.fetchItem(id, { restart: true }))];
      }),
      filter((action) => action !== undefined),
      catchError(() => EMPTY),
    );
  };

  return whileWatched(action$, plannerPostsActions, spaceId$, () =>
    currentSpaceChannel(pusher, spaceId$, 'publishChannel').pipe(
      switchMap((channel) => (pusher ? whenJoined(pusher, channel) : EMPTY)),
      map(() => 'joined'),
    ),
  ).pipe(
    withLatestFrom(spaceId$, state$),
    switchMap(
      ([, spaceId, { currentItemId }]): Observable<StoreAction> =>
        spaceId && currentItemId ? readAgain(spaceId, currentItemId) : EMPTY,
    ),
  );
};
