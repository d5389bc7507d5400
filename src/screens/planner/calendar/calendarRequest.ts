import type { ProjectSection } from '@/shared/records/project';
import { isPostSectionType } from '@/shared/utils/projectSectionTypes';
import type { StoreAction } from '@/store/core/actions';
import { projectSectionsActions } from '@/store/projects/projectSections/actions';
import { plannerViewsActions } from '@/store/publish/plannerViews/actions';
import type { PlannerDisplayRange } from './plannerRange';

/** What the planner shows. */
interface PlannerContext {
  spaceId: string;
  timezone: string;
  viewId?: string;
  projectId?: string;
  sectionId?: string;
  sectionType?: ProjectSection['type'];
}

export const toAllPostsQuery = ({ startDate, endDate }: PlannerDisplayRange, timezone: string) => ({
  startDate,
  endDate,
  timezone,
  paginate: false,
});

/** Asks for the posts of a calendar. A section that holds none has no request. */
export const toCalendarRequest = (
  { spaceId, timezone, viewId, projectId, sectionId, sectionType }: PlannerContext,
  range: PlannerDisplayRange,
): StoreAction | undefined => {
  if (projectId) {
    if (!sectionId || !isPostSectionType(sectionType)) return undefined;
    return projectSectionsActions.fetchSectionPosts({
      spaceId,
      projectId,
      sectionId,
      type: sectionType,
      timezone,
      ...range,
    });
  }
  if (viewId !== 'all') return undefined;
  return plannerViewsActions.fetchAllPosts({ spaceId, params: toAllPostsQuery(range, timezone) });
};
