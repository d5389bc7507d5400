import { useEffect, useEffectEvent } from 'react';

/**
 * Puts a value right one turn after it was seen to be wrong. Another one that comes in at the same time, such as that of a
 * stored post, is there by then, and is never written over.
 */
export const useNextTurn = (isWrong: boolean, correct: () => void) => {
  const run = useEffectEvent(correct);
  useEffect(() => {
    if (!isWrong) return;
    const timer = setTimeout(() => run());
    return () => clearTimeout(timer);
  }, [isWrong]);
};
