import type { ApiError } from '@/api/http/ApiError';
import type { NavFolder, NavFolderItem } from '@/shared/records/navFolder';
import { createActionFactory, requestActions, type StoreAction } from '@/store/core/actions';

/** A part of the app with folders of its own: "engage" for the inbox, "macro" for saved replies. */
export type NavArea = string;

export type NavFolderLoadState = { loading: boolean; loaded: boolean; error: ApiError | string | null };

type AreaOfSpace = { spaceId: string; navArea: NavArea };
type Move = { previousIndex: number; currentIndex: number };
type FolderItemMove = AreaOfSpace &
  Move & {
    item: NavFolderItem;
    /** Where it goes and where it comes from, each with its items as they were. */
    folder: NavFolder;
    previousFolder: NavFolder;
  };

export const navFoldersActions = {
  ...requestActions('@navFolders/fetchItems')<
    AreaOfSpace & { force?: boolean },
    { navArea: NavArea; items: NavFolder[] }
  >(),
  setItems: createActionFactory('@navFolders/setItems')<{ navArea: NavArea; items: NavFolder[] }>(),
  setLoadState: createActionFactory('@navFolders/setLoadState')<{
    navArea: NavArea;
    loadState: NavFolderLoadState;
  }>(),
  setCurrentItemId: createActionFactory('@navFolders/setCurrentItemId')<{
    navArea: NavArea;
    itemId: string;
  }>(),

  ...requestActions('@navFolders/createItem')<AreaOfSpace & { data: Partial<NavFolder> }, NavFolder>(),
  ...requestActions('@navFolders/updateItem')<
    { navFolderId: string; data: Partial<NavFolder> },
    NavFolder & { navArea: NavArea }
  >(),
  ...requestActions('@navFolders/deleteItem')<AreaOfSpace & { navFolderId: string }, string>(),
  ...requestActions('@navFolders/addToFolder')<
    AreaOfSpace & { navFolderItemId: string; navFolderId: string },
    unknown
  >(),
  ...requestActions('@navFolders/removeFromFolder')<AreaOfSpace & { navFolderItemId: string }, unknown>(),

  // Their successes bring the start action itself, and no meta.
  ...requestActions('@navFolders/reorderFolderItems')<FolderItemMove, StoreAction<FolderItemMove>>(),
  ...requestActions('@navFolders/reorderFolders')<AreaOfSpace & Move, StoreAction<AreaOfSpace & Move>>(),
};
