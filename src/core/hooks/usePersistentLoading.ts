import { useCallback, useEffect, useRef, useState } from 'react';
import { pauseAfter } from '@/shared/utils/pauseAfter';

/** Sooner than the request itself gives up. */
const LONGEST_WAIT = 15_000;

interface Options {
  isLoaded: boolean;
  isLoading: boolean;
  /** Asks for the records. Only another function starts anew, so it should stay the same until others are wanted. */
  ask: (() => void) | undefined;
  /** The same when a request still waits for its answer, which it takes the place of. */
  askAgain: () => void;
  longestPause?: number;
}

/**
 * Asks for what a page cannot do without until it is there, with a pause after each failure that grows; and tells when
 * the member should hear of it.
 */
export const usePersistentLoading = ({
  isLoaded,
  isLoading,
  ask,
  askAgain,
  longestPause = 60_000,
}: Options) => {
  const [attempt, setAttempt] = useState(1);
  const [failedAttempt, setFailedAttempt] = useState(0);
  const hasAsked = useRef(false);
  const asked = useRef(0);

  // biome-ignore lint/correctness/useExhaustiveDependencies: other records, or a success, end the waiting
  useEffect(() => {
    asked.current = 0;
    hasAsked.current = false;
    setFailedAttempt(0);
  }, [ask, isLoaded]);

  useEffect(() => {
    if (isLoaded || isLoading || !ask) return;
    const askNow = () => {
      asked.current += 1;
      ask();
    };
    if (asked.current === 0) return askNow();
    const timer = setTimeout(askNow, pauseAfter(asked.current, undefined, longestPause));
    return () => clearTimeout(timer);
  }, [ask, isLoaded, isLoading, longestPause]);

  useEffect(() => {
    if (isLoaded) return;
    if (!isLoading) {
      if (hasAsked.current) setFailedAttempt(attempt);
      return;
    }
    hasAsked.current = true;
    const timer = setTimeout(() => setFailedAttempt(attempt), LONGEST_WAIT);
    return () => clearTimeout(timer);
  }, [attempt, isLoaded, isLoading]);

  const tryAgain = useCallback(() => {
    hasAsked.current = false;
    setAttempt((earlier) => earlier + 1);
    askAgain();
  }, [askAgain]);

  return { hasFailed: !isLoaded && failedAttempt === attempt, tryAgain };
};
