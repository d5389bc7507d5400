import { useEffect, useRef, useState } from 'react';
import { View } from 'react-native';
import { useApiHeaders } from '@/api/http/apiHeaders';
import { findFinalUrl } from '@/api/http/findFinalUrl';
import type { VideoComponentProps } from '@/core/bridges/videoComponent';
import { makeVideoStill, toStillSource } from '@/platform/videoStills';
import { CommonConstants } from '@/shared/constants/CommonConstants';
import { deepMemo } from '@/ui/shared/deepMemo';
import { Image } from '@/ui/shared/media/Image';

interface Still {
  source: string;
  cacheName?: string;
  time?: number;
}

type GetHeaders = (url: string) => Record<string, string>;

/** Makes a still of the video; where the direct road fails, from the place that the address leads to. */
export const makeStill = async ({ source, ...options }: Still, getHeaders: GetHeaders) => {
  const isRemote = CommonConstants.HTTP_URL_PATTERN.test(source);
  const headers = getHeaders(source);
  try {
    return await makeVideoStill(toStillSource(source, isRemote), { ...options, headers });
  } catch (error) {
    if (!isRemote) throw error;
    // The final host may not be the service's own: it gets headers of its own, without the token.
    const url = await findFinalUrl(source, headers);
    return await makeVideoStill(url, { ...options, headers: getHeaders(url) });
  }
};

/** Stands for a video wherever one is shown: its poster, or a still made on the device. */
export const VideoItem = deepMemo(
  ({ source, poster, thumbnailOffset, cacheName, onError, ...rest }: VideoComponentProps) => {
    const { getApiHeaders } = useApiHeaders();
    const video = JSON.stringify([source, poster]);
    const [still, setStill] = useState<{ video: string; address: string }>();
    const latestOnError = useRef(onError);
    latestOnError.current = onError;
    // A list may give this row another video: what was made for the one before no longer counts.
    const address = poster || (still?.video === video ? still.address : undefined);

    useEffect(() => {
      if (!source || address) return;
      let isCurrent = true;
      const name = cacheName ? `${cacheName}-${thumbnailOffset ?? 0}` : undefined;
      makeStill({ source, cacheName: name, time: thumbnailOffset }, getApiHeaders).then(
        (made) => isCurrent && setStill({ video, address: made }),
        () => isCurrent && latestOnError.current?.(),
      );
      return () => {
        isCurrent = false;
      };
    }, [address, cacheName, getApiHeaders, source, thumbnailOffset, video]);

    return address ? (
      <Image {...rest} source={{ uri: address }} onError={onError} />
    ) : (
      <View style={rest.style} />
    );
  },
);
