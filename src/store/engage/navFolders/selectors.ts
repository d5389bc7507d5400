import type { NavFolder, NavFolderItem } from '@/shared/records/navFolder';
import { BaseSelectors, createEmptyItemsArray } from '@/store/core/selectors';
import type { NavArea } from './actions';
import type { NavFoldersState } from './reducer';

const NO_FOLDERS = createEmptyItemsArray<NavFolder>();
const NO_ITEMS = createEmptyItemsArray<NavFolderItem>();

export class NavFoldersSelectors extends BaseSelectors<NavFoldersState> {
  loadStates = this.cs([this.state], ({ loadStates }) => loadStates);

  navFolders(navArea: NavArea) {
    return this.cs([this.state], ({ data }) => data[navArea] ?? NO_FOLDERS);
  }

  loadState(navArea: NavArea) {
    return this.cs([this.loadStates], (loadStates) => loadStates[navArea]);
  }

  currentItemId(navArea: NavArea) {
    return this.cs([this.state], ({ currentItems }) => currentItems[navArea] ?? null);
  }

  /** The items of all folders, folder after folder. */
  folderItems(navArea: NavArea) {
    return this.cs([this.navFolders(navArea)], (folders) => {
      const items = folders.flatMap((folder) => folder.items ?? []);
      return items.length > 0 ? items : NO_ITEMS;
    });
  }

  firstFolderItemId(navArea: NavArea) {
    return this.cs([this.folderItems(navArea)], ([first]) => first?.id ?? null);
  }

  folderItemById(navArea: NavArea, id: string | undefined) {
    return this.cs([this.folderItems(navArea)], (items) => items.find((item) => item.id === id) ?? null);
  }

  folderItemloadedById(navArea: NavArea, id: string | undefined) {
    return this.cs([this.folderItemById(navArea, id)], (item) => item !== null);
  }
}
