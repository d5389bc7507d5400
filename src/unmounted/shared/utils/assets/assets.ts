import { AssetConstants } from '@/shared/constants/AssetConstants';
import type { Asset } from '@/shared/records/asset';
import type { MediaEntity } from '@/shared/records/media';
import { cutText } from '@/shared/utils/cutText';

const { ASSET_TITLE_MAX_LENGTH } = AssetConstants;

/** Every member sees it. */
export const DEFAULT_ASSET_VISIBILITY: Asset['visibility'] = { visibleToAll: true, userOrGroupIds: null };
/** The newest first. */
export const ASSET_MANAGER_DEFAULT_SORT = { sortField: 'createdAt', sortDir: 'DESC' };
export const ASSET_MANAGER_DEFAULT_FILTERS: object[] = [];

/** Shortened before its ending, so that the kind of the file can still be seen. */
export const getAssetTitleFromFileName = (fileName: string) => {
  if (fileName.length <= ASSET_TITLE_MAX_LENGTH) return fileName;
  const dot = fileName.lastIndexOf('.');
  const extension = dot > 0 ? fileName.slice(dot) : '';
  if (extension.length >= ASSET_TITLE_MAX_LENGTH) return cutText(fileName, ASSET_TITLE_MAX_LENGTH);
  return cutText(fileName, ASSET_TITLE_MAX_LENGTH - extension.length) + extension;
};

interface AttachmentDetails {
  visibility?: Asset['visibility'];
  title?: string;
  fileName?: string;
  description?: string;
}

/** A new asset at the top of the library, made of a picture, film or document of a message. */
export const getAttachmentAssetPayload = (
  media: MediaEntity,
  { visibility, title, fileName, description }: AttachmentDetails,
) => ({
  title: cutText(title || getAssetTitleFromFileName(fileName ?? ''), ASSET_TITLE_MAX_LENGTH),
  text: description ?? '',
  media,
  folderId: null,
  visibility,
  isArchived: false,
  tags: [],
  watchers: [],
});

export const assetTypeIcon = (type: string) => {
  if (type === 'photo') return 'image';
  return type === 'file' ? 'document' : type;
};

/** The same set when nothing has gone from it. */
export const retainVisibleAssetSelection = (selected: Set<string>, visible: ReadonlySet<string>) => {
  const left = [...selected].filter((id) => visible.has(id));
  return left.length === selected.size ? selected : new Set(left);
};
