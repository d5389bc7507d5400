import type { PropsWithChildren } from 'react';
import { VideoComponentProvider } from '@/core/bridges/videoComponent';
import { ExternalShareProvider } from './ExternalShareProvider';
import { FirebaseProvider } from './FirebaseProvider';
import { VideoItem } from './VideoItem';

/** Fills in what only the device can do. */
export const BridgeProvider = ({ children }: PropsWithChildren) => (
  <VideoComponentProvider VideoComponent={VideoItem}>
    <ExternalShareProvider>
      <FirebaseProvider>{children}</FirebaseProvider>
    </ExternalShareProvider>
  </VideoComponentProvider>
);
