import { PlannerConstants, type PlannerMyView } from '@/shared/constants/PlannerConstants';
import type { PageIcon } from '@/shared/records/pageIcon';
import type { PlannerView } from '@/shared/records/plannerView';

const ICONS: Record<PlannerMyView, string> = {
  all: 'date-range',
  shared_with_me: 'user',
  draft: 'draft',
  approval: 'approver-is',
  rejected: 'close',
  failed: 'failed-post',
  recall: 'recall',
  past_reminder: 'past-reminder',
};

export const getPlannerMyViewIcon = (id: string): string | undefined =>
  Object.hasOwn(ICONS, id) ? ICONS[id as PlannerMyView] : undefined;

export const getPlannerMyViewPageIcon = (id: PlannerMyView): PageIcon => ({
  type: 'webIcon',
  webIcon: { webIcon: ICONS[id] },
});

/** The lists of the planner, in the order in which they are shown. */
export const PLANNER_MY_VIEW_ITEMS: readonly Pick<PlannerView, 'id' | 'name' | 'icon'>[] =
  PlannerConstants.PLANNER_MY_VIEWS.map((id) => ({
    id,
    name: id,
    icon: getPlannerMyViewPageIcon(id),
  }));

export const isPlannerMyView = (id: string | null | undefined): id is PlannerMyView =>
  (PlannerConstants.PLANNER_MY_VIEWS as readonly unknown[]).includes(id);

/** Whether a list can be sorted. */
export const showPlannerViewSort = (id: string | null | undefined): boolean =>
  isPlannerMyView(id) && PlannerConstants.PLANNER_VIEW_FILTERS[id].sortOptions.length > 0;

/** Whether a list can also show other members' posts. */
export const showPlannerViewViewFilter = (id: string | null | undefined): boolean =>
  isPlannerMyView(id) && PlannerConstants.PLANNER_VIEW_FILTERS[id].filter !== null;

export const hasPlannerViewToggles = (id: string | null | undefined): boolean =>
  showPlannerViewSort(id) || showPlannerViewViewFilter(id);
