import type { EngageDateRange } from '@/shared/records/engageFolder';
import { createActionFactory, requestActions } from '@/store/core/actions';

/** Numbers of conversations by the id of the folder's item. */
export type FolderCounts = Record<string, number>;

export const engageFoldersActions = {
  updateDateRange: createActionFactory('@engageFolders/updateDateRange')<EngageDateRange>(),
  setItemOpenCount: createActionFactory('@engageFolders/updateItemOpenCount')<{
    id: string;
    openCount: number;
  }>(),

  ...requestActions('@engageFolders/fetchOpenCounts')<
    { spaceId?: string; dateRange?: EngageDateRange },
    { openCounts: FolderCounts; unreadCounts: FolderCounts }
  >(),
};
