import { StillCache } from './StillCache';
import type { MakeVideoStill } from './VideoStills';

const cache = new StillCache();

const load = (video: HTMLVideoElement, address: string, time: number) =>
  new Promise<void>((resolve, reject) => {
    video.onerror = () => reject(new Error('The video could not be read'));
    video.onloadeddata = () => {
      video.onseeked = () => resolve();
      video.currentTime = time / 1000;
    };
    video.muted = true;
    video.preload = 'auto';
    video.src = address;
  });

/** Draws one picture of the video. It is fetched first, as a video element sends no headers. */
export const makeVideoStill: MakeVideoStill = (url, { headers, cacheName, time = 0 }) =>
  cache.get(cacheName, async () => {
    const answer = await fetch(url, { headers });
    if (!answer.ok) throw new Error(`The video could not be loaded. Status: ${answer.status}`);
    const address = URL.createObjectURL(await answer.blob());
    const video = document.createElement('video');
    try {
      await load(video, address, time);
      const canvas = document.createElement('canvas');
      canvas.width = video.videoWidth;
      canvas.height = video.videoHeight;
      canvas.getContext('2d')?.drawImage(video, 0, 0);
      return canvas.toDataURL('image/jpeg', 0.8);
    } finally {
      URL.revokeObjectURL(address);
    }
  });

export const toStillSource = (url: string, _isRemote: boolean) => url;
