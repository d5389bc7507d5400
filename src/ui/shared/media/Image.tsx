import { Image as ExpoImage, type ImageProps as ExpoImageProps } from 'expo-image';
import { memo, useMemo } from 'react';
import { useApiHeaders } from '@/api/http/apiHeaders';
import { keepPictureHeaders } from './pictureHeaders';

type ImageProps = ExpoImageProps;

/** A picture. A remote one is asked for with the headers of the API, so that protected pictures load too. */
export const Image = memo(({ source, ...rest }: ImageProps) => {
  const { getApiHeaders } = useApiHeaders();
  const remote = isRemote(source) ? JSON.stringify(source) : undefined;
  // Made anew only when something in it changes: a browser fetches the picture again for each new object.
  const remoteSource = useMemo(() => {
    if (!remote) return undefined;
    const own: RemoteSource = JSON.parse(remote);
    return { ...own, headers: keepPictureHeaders({ ...getApiHeaders(own.uri), ...own.headers }) };
  }, [remote, getApiHeaders]);
  return <ExpoImage {...rest} source={remoteSource ?? source} />;
});

interface RemoteSource {
  uri: string;
  headers?: Record<string, string>;
}

const isRemote = (source: ImageProps['source']): source is RemoteSource =>
  typeof source === 'object' && source !== null && 'uri' in source && typeof source.uri === 'string';
