import { useCallback, useSyncExternalStore } from 'react';
import { mediaUploadQueues } from './MediaUploadQueue';

const watch = (onChange: () => void) => {
  const watching = mediaUploadQueues.changes$.subscribe(onChange);
  return () => watching.unsubscribe();
};

/** How many media are on their way for a record and its parts: it must not leave without them. */
export const useRunningUploads = (recordId: string) =>
  useSyncExternalStore(
    watch,
    useCallback(() => mediaUploadQueues.countRunning(recordId), [recordId]),
  );
