import {
  cacheDirectory,
  createDownloadResumable,
  deleteAsync,
  FileSystemSessionType,
  moveAsync,
} from 'expo-file-system/legacy';
import { Asset, requestPermissionsAsync } from 'expo-media-library';
import { Platform } from 'react-native';
import { permissions } from '../permissions';
import {
  type DownloadItem,
  type MediaDownload,
  PHOTO_LIBRARY_DENIED,
  type SavedItem,
  toError,
} from './MediaDownload';

const saveToLibrary = async (path: string) => {
  // Android has been asked before the first download.
  const { granted } = Platform.OS === 'ios' ? await requestPermissionsAsync(true) : { granted: true };
  if (!granted) throw Object.assign(new Error('The photo library refused'), { code: PHOTO_LIBRARY_DENIED });
  return (await Asset.create(path)).id;
};

/**
 * Not the library's plain download: on Android that one never ends when the connection breaks halfway, and on an iPhone it
 * waits for a network for days.
 */
const download = async (url: string, path: string) => {
  const task = createDownloadResumable(url, path, { sessionType: FileSystemSessionType.FOREGROUND });
  const answer = await task.downloadAsync();
  if (!answer) throw new Error('The download was cancelled');
  return answer;
};

let count = 0;

const saveOne = async ({ url, extensionFor }: DownloadItem): Promise<SavedItem> => {
  const temporary = `${cacheDirectory}download-${Date.now()}-${++count}`;
  const paths = [temporary];
  try {
    if (!url) throw new Error('The medium has no address');
    const { status, headers } = await download(url, temporary);
    if (status < 200 || status > 299) throw new Error(`The medium could not be loaded. Status: ${status}`);
    const named = `${temporary}.${extensionFor(headers['content-type'] ?? headers['Content-Type'])}`;
    paths.push(named);
    await moveAsync({ from: temporary, to: named });
    return await saveToLibrary(named);
  } catch (error) {
    return toError(error);
  } finally {
    await Promise.all(paths.map((path) => deleteAsync(path, { idempotent: true }).catch(() => {})));
  }
};

/** Saves media to the phone's photo library. */
export const mediaDownload: MediaDownload = {
  requestPermission: () => permissions.request('savePhotos'),
  save: (items) => Promise.all(items.map(saveOne)),
};
