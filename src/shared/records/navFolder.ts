import type { PageIcon } from './pageIcon';

/** An entry of a folder: an inbox, an inbox view, a saved reply. */
export type NavFolderItem = {
  id: string;
  name?: string;
  icon?: PageIcon;
  entityType?: string;
  /** The system's own list that the entry stands for. */
  systemNavFolderId?: string;
  /** The member-made folder that holds the entry. */
  customNavFolderId?: string;
};

/** A folder of a navigation area ("engage", "macro"). */
export type NavFolder = {
  id: string;
  /** The items of the root stand without a heading. */
  kind: 'ROOT' | 'SYSTEM' | 'CUSTOM';
  name?: string;
  icon?: PageIcon;
  /** The entity types that may be filed in it. */
  accepts?: string[];
  items?: NavFolderItem[];
};
