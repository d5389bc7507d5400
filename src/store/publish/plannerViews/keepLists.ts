import { filter, map, type Observable, of, pairwise, switchMap, withLatestFrom } from 'rxjs';
import { PlannerConstants } from '@/shared/constants/PlannerConstants';
import { timerOp } from '@/shared/utils/timerOp';
import { isActionOf } from '@/store/core/actions';
import { entitiesOf } from '@/store/core/entityAdapter';
import { type Action$, isOfType } from '@/store/core/operators';
import { plannerViewsActions } from './actions';
import { departuresFrom, POST_NEWS } from './departures';
import type { PlannerViewsState } from './reducer';

const { fetchPostsByView, fetchPostsSuccess, setViewError, setViewLoading, updateMany } = plannerViewsActions;

const PAUSE_MS = 100;

/**
 * Asks once more for a page of approvals that was given up, since a decision came before it: whoever has scrolled to the
 * end waits for it.
 */
export const askAgain = (action$: Action$, state$: Observable<PlannerViewsState>) =>
  action$.pipe(
    isOfType([setViewLoading, fetchPostsSuccess, setViewError]),
    filter(({ payload: { viewId } }) => viewId === 'approval'),
    pairwise(),
    // Nothing came between the beginning and the end.
    map(
      ([before, now]) =>
        isActionOf(setViewLoading, before) &&
        before.payload.loading &&
        isActionOf(setViewLoading, now) &&
        !now.payload.loading,
    ),
    switchMap((isGivenUp) => (isGivenUp ? timerOp(PAUSE_MS, of(fetchPostsByView({}))) : [])),
    withLatestFrom(state$),
    filter(([, { currentItemId }]) => currentItemId === 'approval'),
    map(([request]) => request),
  );

/** Takes posts out of the lists that hold none of their state. */
export const leaveLists = (action$: Action$, state$: Observable<PlannerViewsState>) =>
  action$.pipe(
    isOfType(POST_NEWS),
    withLatestFrom(state$),
    map(([news, { entities, viewFilter }]) =>
      departuresFrom(entitiesOf(entities, PlannerConstants.PLANNER_MY_VIEWS), news, viewFilter),
    ),
    filter((departures) => departures.length > 0),
    map((departures) => updateMany(departures)),
  );
