import { useEffect, useId } from 'react';
import { mediaUploadQueues } from './MediaUploadQueue';

/** The record for which media go up, also once its screen is left; without one, the calling component, and as long as it stays. */
export const useUploadOwner = (recordId?: string) => {
  const ownId = useId();
  const isOwn = recordId === undefined;
  useEffect(() => {
    if (isOwn) return () => mediaUploadQueues.end(ownId);
  }, [isOwn, ownId]);
  return recordId ?? ownId;
};
