import type { Asset, AssetFolder } from '@/shared/records/asset';
import type { PostGroup } from '@/shared/records/postGroup';
import type { EntityId } from '@/store/core/actions';

/** A group of posts that the list of approvals needs. */
export type ApprovalPostGroupEntry = { status: 'loading' | 'loaded' | 'failed'; postGroup?: PostGroup };

/** The assets in one section of a shared project. */
export type SectionAssetsListing = {
  assets: Asset[];
  folders: AssetFolder[];
  /** The way to the open folder. */
  path: AssetFolder[];
  /** No further page is to come. */
  exhausted: boolean;
  /** None is the top level. */
  openFolderId?: EntityId | null;
  loading: boolean;
  failed: boolean;
};

export const EMPTY_LISTING: SectionAssetsListing = {
  assets: [],
  folders: [],
  path: [],
  exhausted: false,
  openFolderId: null,
  loading: false,
  failed: false,
};
