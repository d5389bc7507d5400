import { useWindowDimensions } from 'react-native';
import { deepMemo } from '../deepMemo';
import { Media, type MediaProps } from './Media';

/** A medium as a tile, of which three fit side by side. */
export const MediaGridItem = deepMemo(({ width, ...media }: MediaProps & { width?: number }) => {
  const window = useWindowDimensions();
  const size = width ?? Math.min(window.width, window.height) / 3;
  return <Media resizeMode="cover" {...media} style={[{ width: size }, media.style]} />;
});
