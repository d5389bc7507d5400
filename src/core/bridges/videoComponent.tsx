import type { ImageProps } from 'expo-image';
import { type ComponentType, createContext, type PropsWithChildren, useContext } from 'react';

/** A still picture of a video. What it doesn't read itself goes to the picture. */
export interface VideoComponentProps extends Omit<ImageProps, 'source' | 'onError'> {
  source?: string;
  poster?: string;
  /** Position in milliseconds at which the still is taken. */
  thumbnailOffset?: number;
  cacheName?: string;
  onError?: () => void;
}

export type VideoComponent = ComponentType<VideoComponentProps>;

const VideoComponentContext = createContext<VideoComponent | undefined>(undefined);

export const VideoComponentProvider = ({
  children,
  VideoComponent,
}: PropsWithChildren<{ VideoComponent: VideoComponent }>) => (
  <VideoComponentContext.Provider value={VideoComponent}>{children}</VideoComponentContext.Provider>
);

export const useVideoComponent = () => {
  const VideoComponent = useContext(VideoComponentContext);
  if (!VideoComponent) throw new Error('useVideoComponent must be used within a VideoComponentProvider');
  return VideoComponent;
};
