import type { EngageFolderType } from '@/shared/constants/EngageConstants';
import type { EngageFolder } from '@/shared/records/engageFolder';
import type { NavFolderItem } from '@/shared/records/navFolder';
import { navFolderItemToFolderType } from '@/shared/utils/inboxQueries';
import { BaseSelectors, createEmptyItemsArray, type RootSelector } from '@/store/core/selectors';
import type { NavFoldersSelectors } from '../navFolders/selectors';
import type { FolderCounts } from './actions';
import type { EngageFoldersState } from './reducer';

const NO_FOLDERS = createEmptyItemsArray<EngageFolder>();
const NO_ITEMS = createEmptyItemsArray<EngageFolder['folderItem']>();

/** A folder stays the same object until its item or one of its counts changes. */
const createFolderFactory = () => {
  const earlier = new WeakMap<NavFolderItem, EngageFolder>();
  return (item: NavFolderItem, openCount: number | undefined, unreadCount: number | undefined) => {
    const known = earlier.get(item);
    if (known && known.openCount === openCount && known.unreadCount === unreadCount) return known;
    const { id, name, icon, systemNavFolderId } = item;
    const folderType = navFolderItemToFolderType(systemNavFolderId);
    const folder = { id, folderType, folderItem: { id, name, icon }, openCount, unreadCount };
    earlier.set(item, folder);
    return folder;
  };
};

/** The folders of the inbox with their counts. */
export class EngageFoldersSelectors extends BaseSelectors<EngageFoldersState> {
  dateRange = this.cs([this.state], ({ dateRange }) => dateRange);
  openCountsMap: RootSelector<FolderCounts> = this.cs([this.state], ({ openCounts }) => openCounts);
  unreadCountsMap: RootSelector<FolderCounts> = this.cs([this.state], ({ unreadCounts }) => unreadCounts);
  all: RootSelector<EngageFolder[]>;
  first: RootSelector<EngageFolder | undefined>;
  currentItemId: RootSelector<string | null>;
  currentItem: RootSelector<EngageFolder | undefined>;
  currentEngageFolderType: RootSelector<EngageFolderType | undefined>;

  constructor(state: RootSelector<EngageFoldersState>, navFolders: NavFoldersSelectors) {
    super(state);
    const folderOf = createFolderFactory();
    this.all = this.cs(
      [navFolders.folderItems('engage'), this.openCountsMap, this.unreadCountsMap],
      (items, openCounts, unreadCounts) =>
        items.length > 0
          ? items.map((item) => folderOf(item, openCounts[item.id], unreadCounts[item.id]))
          : NO_FOLDERS,
    );
    this.first = this.cs([this.all], ([first]) => first);
    this.currentItemId = navFolders.currentItemId('engage');
    this.currentItem = this.cs([this.all, this.currentItemId], (folders, currentId) =>
      folders.find(({ id }) => id === currentId),
    );
    this.currentEngageFolderType = this.cs([this.currentItem], (folder) => folder?.folderType);
  }

  /** The one after it; the first for the last. */
  nextItem(id: string | undefined) {
    return this.cs([this.all], (folders) => {
      const position = folders.findIndex((folder) => folder.id === id);
      return position < 0 || folders.length < 2 ? undefined : folders[(position + 1) % folders.length];
    });
  }

  byType(folderType: EngageFolderType) {
    return this.cs([this.all], (folders) => {
      const found = folders.filter((folder) => folder.folderType === folderType);
      return found.length > 0 ? found : NO_FOLDERS;
    });
  }

  foldersByType(folderType: EngageFolderType) {
    return this.cs([this.byType(folderType)], (folders) =>
      folders.length > 0 ? folders.map(({ folderItem }) => folderItem) : NO_ITEMS,
    );
  }
}
