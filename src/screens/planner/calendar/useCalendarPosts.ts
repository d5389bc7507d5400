import { useEffect, useMemo } from 'react';
import { useNavigation } from '@/core/hooks/page';
import { useToday } from '@/core/hooks/useToday';
import { useDeviceTimezone } from '@/i18n/useDeviceTimezone';
import { dateFormatted } from '@/shared/utils/dateTexts';
import { useAppSelector, useSelectorFor } from '@/store/core/hooks';
import { projectSectionsSelectors } from '@/store/projects/projectSections/slice';
import { projectsSelectors } from '@/store/projects/projects/slice';
import { plannerPostsSelectors } from '@/store/publish/plannerPosts/slice';
import { plannerViewsSelectors } from '@/store/publish/plannerViews/slice';
import { findSpaceStack } from '../findSpaceStack';
import {
  consolidateDateRange,
  getPlannerRange,
  type PlannerDisplayRange,
  toDisplayRange,
} from './plannerRange';
import { useFetchCalendar } from './useFetchCalendar';

/** The days of a calendar that is opened now. */
const createRange = () => {
  const dateRange = consolidateDateRange(dateFormatted());
  return { dateRange, displayRange: toDisplayRange(dateRange), plannerRange: getPlannerRange(dateRange) };
};

/** What the calendar shows, and the days that it spans. */
export const useCalendarPosts = ({
  onDateRangeChange,
}: {
  onDateRangeChange: (range: PlannerDisplayRange) => void;
}) => {
  const month = useToday().slice(0, 7);
  // biome-ignore lint/correctness/useExhaustiveDependencies: the days stay for as long as today lies in their middle
  const { dateRange, displayRange, plannerRange } = useMemo(createRange, [month]);
  useEffect(() => onDateRangeChange(displayRange), [displayRange, onDateRangeChange]);
  const timezone = useDeviceTimezone();
  const loading = useFetchCalendar(displayRange, timezone);

  const projectId = useAppSelector(projectsSelectors.currentItemId);
  const sectionId = useAppSelector(projectsSelectors.currentSectionId);
  const viewId = useAppSelector(plannerViewsSelectors.currentItemId);
  const viewPostIds = useAppSelector(plannerViewsSelectors.currentViewPostIds);
  const sectionPostIds = useSelectorFor(
    () => projectSectionsSelectors.postIdsBySectionId(sectionId),
    [sectionId],
  );

  return {
    dateRange,
    plannerRange,
    timezone,
    postEntities: useAppSelector(plannerPostsSelectors.entities),
    currentPostIds: projectId ? sectionPostIds : viewPostIds,
    parentNavigation: findSpaceStack(useNavigation()),
    activeCalendarContextKey: projectId ? sectionId : viewId,
    ...loading,
  };
};
