import {
  defer,
  exhaustMap,
  filter,
  map,
  merge,
  mergeMap,
  NEVER,
  type Observable,
  of,
  switchMap,
  takeUntil,
  tap,
  withLatestFrom,
} from 'rxjs';
import type { AllPostsPage, PlannerViewApiService } from '@/api/publishServices';
import type { PublishPost } from '@/shared/records/publishPost';
import { isId } from '@/shared/utils/isId';
import { PLANNER_MY_VIEW_ITEMS } from '@/shared/utils/posts/plannerViews';
import { timerOp } from '@/shared/utils/timerOp';
import { type ActionOf, isActionOf, type StoreAction } from '@/store/core/actions';
import { entityOf } from '@/store/core/entityAdapter';
import { whenSpaceEnds, withCurrentId } from '@/store/core/lifetimes';
import { type Action$, isOfType, switchMapByKey } from '@/store/core/operators';
import { read, whileLoading } from '@/store/core/requests';
import { plannerPostsActions } from '../plannerPosts/actions';
import { postGroupsActions } from '../postGroups/actions';
import { plannerViewsActions } from './actions';
import { withDepartures } from './departures';
import { HANDLED_STATUSES, markMissing, toAllPostsPage, toPage, toQuery } from './pages';
import type { PlannerViewsState } from './reducer';

const {
  fetchActiveSpaceItems,
  fetchAllPosts,
  fetchItems,
  fetchMoreAllPosts,
  fetchPostsByView,
  setViewError,
  setViewLoading,
  stateLoaded,
  stateLoading,
  updateFilters,
  updateSortOption,
  updateViewFilter,
} = plannerViewsActions;

type State$ = Observable<PlannerViewsState>;

/** Sort orders are tried out: only the one that stays is asked for. */
const SORT_CHANGE_PAUSE = 50;
/** How often a page is asked for again because posts before it have left meanwhile. */
const MOST_SHIFTS = 3;

/** After each of them a post may no longer wait for an approval. */
const POST_DECISIONS = [
  plannerPostsActions.approveItem.success,
  plannerPostsActions.rejectItem.success,
  plannerPostsActions.recallItem.success,
  plannerPostsActions.sendNowItem.success,
  plannerPostsActions.fetchItem.success,
];

type PageTrigger = ActionOf<typeof fetchPostsByView | typeof updateSortOption | typeof updateViewFilter>;

interface PageRequest {
  trigger: PageTrigger;
  spaceId: string;
  viewId: string;
  /** The state after the trigger. */
  state: PlannerViewsState;
  isReplacing: boolean;
  isSortOrFilter: boolean;
}

const toPageRequest = ([trigger, spaceId, state]: [PageTrigger, string | undefined, PlannerViewsState]) => {
  const isSortOrFilter = isActionOf([updateSortOption, updateViewFilter], trigger);
  const viewId = isSortOrFilter ? trigger.payload.viewId : state.currentItemId;
  const isForced = !isSortOrFilter && trigger.payload?.force === true;
  return { trigger, spaceId, viewId, state, isSortOrFilter, isReplacing: isSortOrFilter || isForced };
};

const isAccepted = (request: ReturnType<typeof toPageRequest>): request is PageRequest => {
  const { spaceId, viewId, state, isReplacing } = request;
  const view = entityOf(state.entities, viewId);
  return isId(spaceId) && view !== undefined && (isReplacing || !(view.loading || view.loaded || view.error));
};

/** Emits when a decision on posts of the space makes a page of approvals that is under way out of date. */
const whenApprovalsChange = (action$: Action$, currentSpaceId: string) =>
  merge(
    action$.pipe(isOfType(plannerPostsActions.bulkApprove.success)),
    action$.pipe(
      isOfType(POST_DECISIONS),
      filter(({ payload: { spaceId } }) => spaceId === currentSpaceId),
    ),
    action$.pipe(
      isOfType([postGroupsActions.fetchItem.success, postGroupsActions.reconcile]),
      filter(({ payload: { postGroup } }) => postGroup.spaceId === currentSpaceId),
    ),
  );

const fetchPage = (
  action$: Action$,
  request: PageRequest,
  state$: State$,
  plannerApi: PlannerViewApiService,
  departed: ReadonlySet<string>,
) => {
  const { trigger, spaceId, viewId, state, isReplacing, isSortOrFilter } = request;
  const heldCount = (now: PlannerViewsState) => entityOf(now.entities, viewId)?.postIds.length ?? 0;

  const ask = (skip: number, shifts = 0): Observable<{ posts: PublishPost[]; append: boolean }> =>
    plannerApi.getPostsByView(spaceId, viewId, toQuery(request, skip), HANDLED_STATUSES).pipe(
      withLatestFrom(state$),
      switchMap(([posts, now]) => {
        const held = heldCount(now);
        // Posts have left meanwhile, all of them in a pull to refresh: the page may begin too far down.
        const isShifted = held < skip && (held === 0 || shifts < MOST_SHIFTS);
        return isShifted ? ask(held, shifts + 1) : of({ posts, append: skip > 0 });
      }),
    );

  const page$ = read(action$, fetchPostsByView, () => ask(isReplacing ? 0 : heldCount(state)), {
    results: ({ posts, append }: { posts: PublishPost[]; append: boolean }) =>
      toPage(
        viewId,
        posts.filter(({ id }) => !departed.has(id)),
        { append, loaded: posts.length === 0 },
      ),
  })(trigger as ActionOf<typeof fetchPostsByView>).pipe(
    mergeMap((action) =>
      isActionOf(fetchPostsByView.fail, action) ? [setViewError({ viewId, error: true }), action] : [action],
    ),
  );
  return isSortOrFilter ? timerOp(SORT_CHANGE_PAUSE, page$) : page$;
};

/** `mediasEnd$` tells that the media of the organization were dropped, and its posts with them. */
export const plannerViewsEpics = {
  fetchActiveSpaceItems: (action$: Action$, spaceId$: Observable<string | undefined>) =>
    withCurrentId(action$, fetchActiveSpaceItems, spaceId$).pipe(
      map(([, spaceId]) => fetchItems({ spaceId, force: false })),
    ),

  /** The views are always the same eight; asking for them empties them all. */
  fetchItems: (action$: Action$) =>
    action$.pipe(
      isOfType(fetchItems),
      switchMap(
        read(action$, fetchItems, () => of(PLANNER_MY_VIEW_ITEMS), {
          loading: stateLoading,
          results: (items, succeed) => [
            succeed(items.map((item) => ({ ...item, postIds: [], loading: false, loaded: false }))),
            stateLoaded(true),
          ],
        }),
      ),
    ),

  fetchAllPosts: (
    action$: Action$,
    plannerApi: PlannerViewApiService,
    mediasEnd$: Observable<unknown> = NEVER,
    shownIds$: Observable<readonly string[]> = of([]),
  ) => {
    const readAll = read(
      action$,
      fetchAllPosts,
      ({ payload: { spaceId, params } }) =>
        plannerApi.getAllPosts(spaceId, params).pipe(withLatestFrom(shownIds$)),
      {
        results: ([page, shownIds]: [AllPostsPage, readonly string[]]) => [
          markMissing(shownIds, page.posts),
          ...toAllPostsPage(page, false),
          stateLoaded(true),
        ],
      },
    );
    return action$.pipe(
      isOfType([fetchAllPosts, updateFilters]),
      switchMap((action) =>
        whileLoading(stateLoading, readAll(action), { cutShort$: mediasEnd$, until: whenSpaceEnds(action$) }),
      ),
    );
  },

  fetchMoreAllPosts: (action$: Action$, state$: State$, plannerApi: PlannerViewApiService) =>
    action$.pipe(
      isOfType(fetchMoreAllPosts),
      withLatestFrom(state$),
      exhaustMap(([action, { allPostsPaging }]) => {
        const { request, nextCursor } = allPostsPaging;
        if (!request || !nextCursor) return [];
        const readMore = read(
          action$,
          fetchMoreAllPosts,
          () => plannerApi.getAllPosts(request.spaceId, { ...request.params, cursor: nextCursor }),
          {
            until: merge(whenSpaceEnds(action$), action$.pipe(isOfType([fetchAllPosts, updateFilters]))),
            results: (page: AllPostsPage) => toAllPostsPage(page, true),
          },
        );
        return readMore(action);
      }),
    ),

  /** The next page of the current view, or its first one again in another order. The latest of a view wins. */
  fetchPostsByView: (
    action$: Action$,
    spaceId$: Observable<string | undefined>,
    state$: State$,
    plannerApi: PlannerViewApiService,
    mediasEnd$: Observable<unknown> = NEVER,
    /** Brings a page at its second attempt, whatever is decided meanwhile: in a busy space none would ever arrive. */
    insists = false,
  ) => {
    const givenUp = new Set<string>();

    const load = (request: PageRequest): Observable<StoreAction> => {
      const { spaceId, viewId } = request;
      // A decision makes a page of approvals that is under way out of date.
      const mayBeGivenUp = viewId === 'approval' && !(givenUp.delete(viewId) && insists);
      const outdated$ = mayBeGivenUp
        ? whenApprovalsChange(action$, spaceId).pipe(tap(() => givenUp.add(viewId)))
        : NEVER;
      const page$ = withDepartures(action$, state$, viewId, (departed) =>
        fetchPage(action$, request, state$, plannerApi, departed),
      );
      return whileLoading(
        (loading) => setViewLoading({ viewId, loading }),
        page$.pipe(takeUntil(outdated$)),
        { cutShort$: mediasEnd$, until: whenSpaceEnds(action$) },
      );
    };

    return action$.pipe(
      isOfType([fetchPostsByView, updateSortOption, updateViewFilter]),
      withLatestFrom(spaceId$, state$),
      map(toPageRequest),
      filter(isAccepted),
      switchMapByKey(
        ({ viewId }) => viewId,
        (request) => defer(() => load(request)),
      ),
    );
  },
};
