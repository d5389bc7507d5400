import { useEffect, useEffectEvent } from 'react';
import { whenOverdue } from '@/platform/absence/patience';

const PATIENCE_MS = 5_000;

/**
 * On a dead connection a read is given up after half a minute. Nobody looks at an empty place for so long: they hear of it
 * soon, and can write a note or ask again. An answer that comes all the same still counts.
 */
export const useReplyBoxPatience = (isWaiting: boolean, onOverdue: () => void) => {
  const tell = useEffectEvent(onOverdue);
  useEffect(() => {
    if (!isWaiting) return;
    const waiting = whenOverdue(PATIENCE_MS).subscribe(() => tell());
    return () => waiting.unsubscribe();
  }, [isWaiting]);
};
