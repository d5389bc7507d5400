import { getThumbnailAsync } from 'expo-video-thumbnails';
import { Platform } from 'react-native';
import { dropEarlierFiles } from '../earlierFiles';
import { StillCache } from './StillCache';
import type { MakeVideoStill } from './VideoStills';

const cache = new StillCache();
const dropEarlierStills = dropEarlierFiles('VideoThumbnails');

/** Each still is a picture of the film's full size, under a new name. */
export const makeVideoStill: MakeVideoStill = (url, { headers, cacheName, time }) =>
  cache.get(cacheName || `${url} ${time ?? 0}`, async () => {
    await dropEarlierStills();
    return (await getThumbnailAsync(url, { headers, time, quality: 0.7 })).uri;
  });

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
