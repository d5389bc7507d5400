import { permissions } from '../permissions';
import { MessagingUserPermissionStatus } from '../permissions/MessagingUserPermissionStatus';
import {
  type DownloadItem,
  type MediaDownload,
  PHOTO_LIBRARY_DENIED,
  type SavedItem,
  toError,
} from './MediaDownload';

const saveOne = async ({ url, extensionFor }: DownloadItem, index: number): Promise<SavedItem> => {
  try {
    if ((await permissions.check('savePhotos')) === MessagingUserPermissionStatus.DENIED) {
      throw Object.assign(new Error('The photo library refused'), { code: PHOTO_LIBRARY_DENIED });
    }
    if (!url) throw new Error('The medium has no address');
    const answer = await fetch(url);
    if (!answer.ok) throw new Error(`The medium could not be loaded. Status: ${answer.status}`);
    const name = `medium-${index + 1}.${extensionFor(answer.headers.get('content-type') ?? undefined)}`;
    const link = document.createElement('a');
    link.href = URL.createObjectURL(await answer.blob());
    link.download = name;
    link.click();
    // The browser reads the file after the click has returned.
    setTimeout(() => URL.revokeObjectURL(link.href), 60_000);
    return name;
  } catch (error) {
    return toError(error);
  }
};

/** A browser has no photo library: it downloads each file. */
export const mediaDownload: MediaDownload = {
  requestPermission: () => permissions.request('savePhotos'),
  save: (items) => Promise.all(items.map(saveOne)),
};
