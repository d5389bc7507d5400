import type { PageIcon } from './pageIcon';

/** Who created a channel, macro, report or the like. */
export type CreatedBy = {
  id: string;
  name?: string;
  icon?: PageIcon;
};
