import { PostItem } from '../post/PostItem';

/** The row of every list and calendar of the planner. */
export const PlannerPostItem = PostItem;
