import { Image as ExpoImage, type ImageProps as ExpoImageProps } from 'expo-image';
import { memo, useMemo } from 'react';
import { useApiHeaders } from '@/api/http/apiHeaders';
import { keepPictureHeaders } from './pictureHeaders';

type ImageProps = ExpoImageProps;

/** A picture. A remote one is asked for with the headers of the API, so that protected pictures load too. */
export const Image = memo(({ source, ...rest }: ImageProps) => {
  const { getApiHeaders } = useApiHeaders();
  const uri = isRemote(source) ? source.uri : undefined;
  const ownHeaders = JSON.stringify(isRemote(source) ? (source.headers ?? {}) : {});
  // Made anew only when something in it changes: a new source loads the picture again.
  const headers = useMemo(
    () => uri && keepPictureHeaders({ ...getApiHeaders(uri), ...JSON.parse(ownHeaders) }),
    [uri, ownHeaders, getApiHeaders],
  );
  const sent = useMemo(() => ({ uri, headers: headers || undefined }), [uri, headers]);
  return <ExpoImage {...rest} source={isRemote(source) ? { ...source, ...sent } : source} />;
});

const isRemote = (
  source: ImageProps['source'],
): source is { uri: string; headers?: Record<string, string> } =>
  typeof source === 'object' && source !== null && 'uri' in source && typeof source.uri === 'string';
