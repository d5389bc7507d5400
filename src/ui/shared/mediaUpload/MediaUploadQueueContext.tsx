import { createContext, type PropsWithChildren, useContext, useMemo } from 'react';
import type { MediaUploadQueueContainer } from './useMediaUploadQueueContainer';

export const MediaUploadQueueContext = createContext<MediaUploadQueueContainer | null>(null);

export const MediaUploadQueueProvider = ({
  children,
  ...container
}: PropsWithChildren<MediaUploadQueueContainer>) => {
  const { addToUploadQueue, cancelUpload, retryUpload, events, queue } = container;
  const value = useMemo(
    () => ({ addToUploadQueue, cancelUpload, retryUpload, events, queue }),
    [addToUploadQueue, cancelUpload, retryUpload, events, queue],
  );
  return <MediaUploadQueueContext.Provider value={value}>{children}</MediaUploadQueueContext.Provider>;
};

export const useMediaUploadQueue = () => {
  const container = useContext(MediaUploadQueueContext);
  if (!container) throw new Error('useMediaUploadQueue must be used within a MediaUploadQueueProvider');
  return container;
};
