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
  withLatestFrom,
} from 'rxjs';
import type { AllPostsPage, PlannerViewApiService } from '@/api/publishServices';
import type { PublishPost } from '@/shared/records/publishPost';
import { isId } from '@/shared/utils/isId';
import { PLANNER_MY_VIEW_ITEMS } from '@/shared/utils/posts/plannerViews';
import { timerOp } from '@/shared/utils/timerOp';
import { type ActionOf, isActionOf } from '@/store/core/actions';
import { entityOf } from '@/store/core/entityAdapter';
import { type Action$, isOfType, switchMapByKey } from '@/store/core/operators';
import { read, whenSpaceEnds, whileLoading, withCurrentId } from '@/store/core/requests';
import { plannerPostsActions } from '../plannerPosts/actions';
import { postGroupsActions } from '../postGroups/actions';
import { plannerViewsActions } from './actions';
import { HANDLED_STATUSES, toAllPostsPage, toPage, toQuery } from './pages';
import { type PlannerViewsState, POST_DECISIONS } from './reducer';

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
  request: PageRequest,
  action$: Action$,
  state$: State$,
  plannerApi: PlannerViewApiService,
) => {
  const { trigger, spaceId, viewId, state, isReplacing, isSortOrFilter } = request;
  const heldCount = (now: PlannerViewsState) => entityOf(now.entities, viewId)?.postIds.length ?? 0;

  const ask = (skip: number): Observable<{ posts: PublishPost[]; append: boolean }> =>
    plannerApi.getPostsByView(spaceId, viewId, toQuery(request, skip), HANDLED_STATUSES).pipe(
      withLatestFrom(state$),
      switchMap(([posts, now]) =>
        // Emptied meanwhile, by a pull to refresh: what comes after the first page would stand alone.
        skip > 0 && heldCount(now) === 0 ? ask(0) : of({ posts, append: skip > 0 }),
      ),
    );

  const page$ = read(fetchPostsByView, () => ask(isReplacing ? 0 : heldCount(state)), {
    results: ({ posts, append }: { posts: PublishPost[]; append: boolean }) =>
      toPage(viewId, posts, { append, loaded: posts.length === 0 }),
  })(trigger as ActionOf<typeof fetchPostsByView>).pipe(
    mergeMap((action) =>
      isActionOf(fetchPostsByView.fail, action) ? [setViewError({ viewId, error: true }), action] : [action],
    ),
  );
  const outdated$ = viewId === 'approval' ? whenApprovalsChange(action$, spaceId) : NEVER;
  return (isSortOrFilter ? timerOp(SORT_CHANGE_PAUSE, page$) : page$).pipe(takeUntil(outdated$));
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
        read(fetchItems, () => of(PLANNER_MY_VIEW_ITEMS), {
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
  ) => {
    const readAll = read(
      fetchAllPosts,
      ({ payload: { spaceId, params } }) => plannerApi.getAllPosts(spaceId, params),
      { results: (page: AllPostsPage) => [...toAllPostsPage(page, false), stateLoaded(true)] },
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
  ) =>
    action$.pipe(
      isOfType([fetchPostsByView, updateSortOption, updateViewFilter]),
      withLatestFrom(spaceId$, state$),
      map(toPageRequest),
      filter(isAccepted),
      switchMapByKey(
        ({ viewId }) => viewId,
        (request) =>
          whileLoading(
            (loading) => setViewLoading({ viewId: request.viewId, loading }),
            defer(() => fetchPage(request, action$, state$, plannerApi)),
            { cutShort$: mediasEnd$, until: whenSpaceEnds(action$) },
          ),
      ),
    ),
};
