import type { MediaEntity } from './media';
import type { Tagging } from './tag';
import type { Watcher } from './watcher';

/** One item of a space's media library. Further fields are kept as the server sends them. */
export type Asset = {
  id: string;
  /** "status" for a text-only asset, otherwise the kind of its media. */
  type: string;
  title?: string;
  text?: string;
  /** Absent for a text-only asset. */
  media?: MediaEntity;
  /** Absent at the library's top level. */
  folderId?: string | null;
  visibility?: { visibleToAll?: boolean; userOrGroupIds?: string[] | null };
  isArchived?: boolean;
  tags?: string[];
  watchers?: Watcher[];
  taggings?: Tagging[];
  createdAt?: string;
  createdBy?: unknown;
  fileSize?: number;
  usageCount?: number;
};

export type AssetFolder = {
  id: string;
  /** The folder that contains it; null at the top level. */
  parent: string | null;
  /** Its place among the folders of the same parent. */
  weight?: number;
  assetCount?: number;
};

/** One page of the assets of a folder. */
export type AssetListingPage = {
  data: Asset[];
  folders?: AssetFolder[];
  /** The way down to the open folder. */
  path?: AssetFolder[];
};
