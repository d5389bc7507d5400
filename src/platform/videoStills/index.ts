import { getThumbnailAsync } from 'expo-video-thumbnails';
import { Platform } from 'react-native';
import { StillCache } from './StillCache';
import type { MakeVideoStill } from './VideoStills';

const cache = new StillCache();

export const makeVideoStill: MakeVideoStill = (url, { headers, cacheName, time }) =>
  cache.get(cacheName, async () => (await getThumbnailAsync(url, { headers, time })).uri);

/** iOS wants the path of a file on the device, every other address is taken as it is. */
export const toStillSource = (url: string, isRemote: boolean) => {
  if (isRemote || Platform.OS !== 'ios') return url;
  const path = url.replace(/^file:\/\//i, '');
  try {
    return decodeURIComponent(path);
  } catch {
    return path;
  }
};
