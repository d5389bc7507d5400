import { useEffect, useEffectEvent, useState } from 'react';

/**
 * Puts a value right that is wrong for two drawings. Another one that comes in at the same time, such as that of a stored
 * post, is there by then, and is never written over.
 */
export const useCorrection = (isWrong: boolean, correct: () => void) => {
  const run = useEffectEvent(correct);
  const [wasWrong, setWasWrong] = useState(false);
  useEffect(() => setWasWrong(isWrong), [isWrong]);
  useEffect(() => {
    if (isWrong && wasWrong) run();
  }, [isWrong, wasWrong]);
};
