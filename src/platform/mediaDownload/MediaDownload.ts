import type { PermissionAnswer } from '../permissions/Permissions';

export interface DownloadItem {
  url?: string;
  /** The file-name extension for the type that the server names. */
  extensionFor: (contentType?: string) => string;
}

/** The photo-library address of a saved file, or the error that stopped it. */
export type SavedItem = string | (Error & { code?: string });

export interface MediaDownload {
  requestPermission: () => PermissionAnswer;
  /** Downloads all at once; one result for each item, in their order. Never fails as a whole. */
  save: (items: DownloadItem[]) => Promise<SavedItem[]>;
}

/** The code by which callers tell a refused photo library from other failures. */
export const PHOTO_LIBRARY_DENIED = 'E_PHOTO_LIBRARY_AUTH_DENIED';

export const toError = (error: unknown) => (error instanceof Error ? error : new Error(String(error)));
