import { useCallback, useEffect, useRef } from 'react';
import { filter } from 'rxjs';
import { dateFormatted } from '@/shared/utils/dateTexts';
import { dayjs } from '@/shared/utils/dayjs';
import type { StoreAction } from '@/store/core/actions';
import { useActions, useAppDispatch } from '@/store/core/hooks';
import { isOfType } from '@/store/core/operators';
import { projectSectionsActions } from '@/store/projects/projectSections/actions';
import { plannerViewsActions } from '@/store/publish/plannerViews/actions';
import { toCalendarRequest } from './calendarRequest';
import type { PlannerDisplayRange } from './plannerRange';

const { fetchAllPosts, readAgain } = plannerViewsActions;
const { fetchSectionPosts } = projectSectionsActions;

interface Options {
  /** The member has just composed a post and returned here. */
  composeSuccess?: boolean;
  currentMyViewId?: string;
  currentProjectId?: string;
  currentSectionId?: string;
  currentSectionType?: string;
  spaceId?: string;
  timezone?: string;
  onComposeAcknowledged: () => void;
}

/** Shows a post that was just composed: reads again what the planner shows, over the days that its calendar spans. */
export const usePlannerComposeRefresh = ({
  composeSuccess,
  currentMyViewId,
  currentProjectId,
  currentSectionId,
  currentSectionType,
  spaceId,
  timezone,
  onComposeAcknowledged,
}: Options) => {
  const dispatch = useAppDispatch();
  const latestDisplayRangeDate = useRef<PlannerDisplayRange>(undefined);
  const onDateRangeChange = useCallback((range: PlannerDisplayRange) => {
    latestDisplayRangeDate.current = range;
  }, []);

  const action$ = useActions();
  const calendarRequest = useRef<StoreAction>(undefined);
  useEffect(() => {
    // A calendar that lacks the new post would have it written twice. This reading tries several times.
    const failures = action$
      .pipe(
        isOfType([fetchAllPosts.fail, fetchSectionPosts.fail]),
        filter(({ meta }) => meta === calendarRequest.current),
      )
      .subscribe(() => dispatch(readAgain()));
    return () => failures.unsubscribe();
  }, [action$, dispatch]);

  useEffect(() => {
    if (!composeSuccess) return;
    // First: this runs at every change until it is said that the member knows.
    onComposeAcknowledged();
    if (!spaceId || !timezone) return;
    if (!currentProjectId && currentMyViewId !== 'all') {
      // The list that is there would otherwise only grow at its end.
      dispatch(plannerViewsActions.fetchPostsByView({ force: true }));
      return;
    }
    const range = latestDisplayRangeDate.current;
    if (!range) return;
    const request = toCalendarRequest(
      {
        spaceId,
        timezone,
        viewId: currentMyViewId,
        projectId: currentProjectId,
        sectionId: currentSectionId,
        sectionType: currentSectionType,
      },
      {
        startDate: dateFormatted(dayjs(range.startDate).startOf('day')),
        endDate: dateFormatted(dayjs(range.endDate).endOf('day')),
      },
    );
    calendarRequest.current = request;
    if (request) dispatch(request);
  }, [
    composeSuccess,
    currentMyViewId,
    currentProjectId,
    currentSectionId,
    currentSectionType,
    dispatch,
    onComposeAcknowledged,
    spaceId,
    timezone,
  ]);

  return { latestDisplayRangeDate, onDateRangeChange };
};
