import type { PlannerMyView, PlannerViewFilterName } from '@/shared/constants/PlannerConstants';
import type { PageIcon } from './pageIcon';

/** One list of posts in the planner. */
export type PlannerView = {
  id: PlannerMyView;
  name: string;
  icon: PageIcon;
  /** In the order in which the service gave them. An id may stand there twice, except in "all". */
  postIds: string[];
  loading: boolean;
  /** Nothing more is to come. */
  loaded: boolean;
  error?: boolean;
};

/** Which lists also hold other members' posts. */
export type PlannerViewFilter = Record<PlannerViewFilterName, boolean>;
