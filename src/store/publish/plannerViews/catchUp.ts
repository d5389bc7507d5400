import {
  auditTime,
  catchError,
  distinctUntilChanged,
  EMPTY,
  filter,
  map,
  mergeMap,
  type Observable,
  of,
  pairwise,
  retry,
  switchMap,
  take,
  takeUntil,
  withLatestFrom,
} from 'rxjs';
import type { PlannerViewApiService } from '@/api/publishServices';
import { CommonConstants } from '@/shared/constants/CommonConstants';
import type { PlannerView } from '@/shared/records/plannerView';
import type { PublishPost } from '@/shared/records/publishPost';
import type { StoreAction } from '@/store/core/actions';
import { entityOf } from '@/store/core/entityAdapter';
import type { Action$ } from '@/store/core/operators';
import type { PusherService } from '@/store/core/realtime/PusherService';
import { withDepartures } from './departures';
import { HANDLED_STATUSES, markMissing, toAllPostsPage, toPage, toQuery } from './pages';
import type { PlannerViewsState } from './reducer';
import { whenBehind } from './whenBehind';

const hasRepeats = ({ postIds }: PlannerView) => new Set(postIds).size < postIds.length;

/**
 * Emits some time after posts have left the shown list, or came twice: they may have moved others between the pages
 * that were read, unseen.
 */
const whenPostsMoved = (state$: Observable<PlannerViewsState>) =>
  state$.pipe(
    map(({ currentItemId, entities }) => entityOf(entities, currentItemId)),
    filter((view): view is PlannerView => view !== undefined && view.id !== 'all'),
    distinctUntilChanged((before, now) => before.id === now.id && before.postIds === now.postIds),
    pairwise(),
    filter(
      ([before, now]) =>
        before.id === now.id &&
        now.postIds.length > 0 &&
        (now.postIds.length < before.postIds.length || hasRepeats(now)),
    ),
    auditTime(CommonConstants.API_SYNC_DELAY),
  );

/** Reads the shown list again as far as it reaches. It stays in place until then. */
export const catchUp = (
  action$: Action$,
  spaceId$: Observable<string | undefined>,
  state$: Observable<PlannerViewsState>,
  plannerApi: PlannerViewApiService,
  pusher: PusherService | undefined,
) => {
  const readPages = (spaceId: string, view: PlannerView, state: PlannerViewsState) =>
    withDepartures(action$, state$, view.id, (departed) => {
      const stillListed = (posts: PublishPost[]) => posts.filter(({ id }) => !departed.has(id));
      const readFrom = (earlier: PublishPost[]): Observable<PublishPost[]> => {
        const skip = stillListed(earlier).length;
        const isFarEnough = skip + CommonConstants.API_LIST_ITEMS_LIMIT >= view.postIds.length;
        const query = toQuery({ viewId: view.id, state }, skip);
        return plannerApi.getPostsByView(spaceId, view.id, query, HANDLED_STATUSES).pipe(
          switchMap((page) => {
            const posts = [...earlier, ...page];
            return isFarEnough || page.length === 0 ? of(posts) : readFrom(posts);
          }),
        );
      };
      return readFrom([]).pipe(
        map((posts) => [...new Map(stillListed(posts).map((one) => [one.id, one])).values()]),
      );
    });

  const ask = (spaceId: string, view: PlannerView, state: PlannerViewsState) => {
    if (view.id !== 'all') {
      return readPages(spaceId, view, state).pipe(
        map((posts) => ({
          posts,
          actions: toPage(view.id, posts, { append: false, loaded: posts.length === 0 }),
        })),
      );
    }
    const { request } = state.allPostsPaging;
    if (!request) return EMPTY;
    return plannerApi
      .getAllPosts(request.spaceId, request.params)
      .pipe(map((page) => ({ posts: page.posts, actions: toAllPostsPage(page, false) })));
  };

  const readAgain = (spaceId: string, viewId: string) => {
    const viewIn = ({ entities }: PlannerViewsState) => entityOf(entities, viewId);
    const isBusy = (state: PlannerViewsState) => Boolean(state.loading || viewIn(state)?.loading);
    return state$.pipe(
      // Once more after a page that was asked for before: it may tell of what has changed since.
      distinctUntilChanged((before, now) => isBusy(before) === isBusy(now)),
      switchMap((state) => {
        const view = viewIn(state);
        if (!view || isBusy(state)) return EMPTY;
        return ask(spaceId, view, state).pipe(retry({ count: 5, delay: CommonConstants.API_SYNC_DELAY }));
      }),
      takeUntil(state$.pipe(filter((state) => !viewIn(state)))),
      take(1),
      withLatestFrom(state$),
      mergeMap(([{ posts, actions }, now]) => [markMissing(viewIn(now)?.postIds ?? [], posts), ...actions]),
      filter((action) => action !== undefined),
      catchError(() => EMPTY),
    );
  };

  return whenBehind(action$, spaceId$, pusher, whenPostsMoved(state$)).pipe(
    withLatestFrom(spaceId$, state$),
    switchMap(
      ([, spaceId, { currentItemId }]): Observable<StoreAction> =>
        spaceId && currentItemId ? readAgain(spaceId, currentItemId) : EMPTY,
    ),
  );
};
