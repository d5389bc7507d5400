import { useVideoComponent, type VideoComponentProps } from '@/core/bridges/videoComponent';
import { deepMemo } from '../deepMemo';

/** A video as the app shell shows it: a still picture. */
export const Video = deepMemo((props: VideoComponentProps) => {
  const VideoComponent = useVideoComponent();
  return <VideoComponent {...props} />;
});
