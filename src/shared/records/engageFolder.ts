import type { EngageFolderType } from '../constants/EngageConstants';
import type { DateRangeInterval } from '../utils/dateRanges';
import type { NavFolderItem } from './navFolder';

/** How far back the inbox reaches. Its days are written "YYYY-MM-DD". */
export type EngageDateRange = { interval: DateRangeInterval | 'custom'; start?: string; end?: string };

/** An entry of the inbox's folders that lists conversations, with how many wait there. */
export type EngageFolder = {
  /** The id of the entry. */
  id: string;
  folderType?: EngageFolderType;
  folderItem: Pick<NavFolderItem, 'id' | 'name' | 'icon'>;
  /** Absent until the folder was counted. */
  openCount?: number;
  unreadCount?: number;
};
