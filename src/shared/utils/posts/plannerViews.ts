import { PlannerConstants, type PlannerMyView } from '@/shared/constants/PlannerConstants';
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

/** The lists of the planner, in the order in which they are shown. */
export const PLANNER_MY_VIEW_ITEMS: readonly Pick<PlannerView, 'id' | 'name' | 'icon'>[] =
  PlannerConstants.PLANNER_MY_VIEWS.map((id) => ({
    id,
    name: id,
    icon: { type: 'webIcon', webIcon: { webIcon: ICONS[id] } },
  }));
