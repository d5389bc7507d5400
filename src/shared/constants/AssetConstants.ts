/** The words and limits of a space's media library. */
export const AssetConstants = {
  ASSET_STATUS_TYPES: ['ACTIVE', 'ARCHIVED'],
  /** Where an asset came from. */
  ASSET_SOURCES: ['upload', 'canva', 'ai', 'post_import', 'shared_link'],
  ASSET_SORT_FIELDS: ['title', 'createdAt', 'fileSize', 'usageCount', 'createdBy'],
  /** One level at a time, or everything below the folder. */
  ASSET_FOLDER_VIEWS: ['folders', 'assets'],
  /** The top level is 1. */
  ASSET_FOLDER_MAX_DEPTH: 5,
  ASSET_FOLDER_MAX_PER_SPACE: 300,
  ASSET_MANAGER_MAX_SELECTION: 10,
  ASSET_TITLE_MAX_LENGTH: 64,
} as const;
