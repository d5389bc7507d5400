import { useCallback, useEffect, useRef, useState } from 'react';
import { useAppDispatch, useAppSelector } from '@/store/core/hooks';
import { spacesActions } from '@/store/workspace/spaces/actions';
import { spacesSelectors } from '@/store/workspace/spaces/slice';

const FIRST_PAUSE = 2_000;
const LONGEST_PAUSE = 30_000;
/** Sooner than the request itself gives up. */
const LONGEST_WAIT = 15_000;

/** Asks for the member's spaces until they are there, with a pause after each failure that grows. */
export const useSpacesLoading = () => {
  const dispatch = useAppDispatch();
  const isLoaded = useAppSelector(spacesSelectors.stateLoaded);
  const isLoading = useAppSelector(spacesSelectors.stateLoading);
  const [attempt, setAttempt] = useState(1);
  const [failedAttempt, setFailedAttempt] = useState(0);
  const hasAsked = useRef(false);
  const pause = useRef(0);

  useEffect(() => {
    if (isLoaded || isLoading) return;
    const timer = setTimeout(() => {
      pause.current = Math.min(Math.max(2 * pause.current, FIRST_PAUSE), LONGEST_PAUSE);
      dispatch(spacesActions.fetchItems());
    }, pause.current);
    return () => clearTimeout(timer);
  }, [dispatch, isLoaded, isLoading]);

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
    // A request that still waits for its answer would keep the new one from starting.
    dispatch(spacesActions.stateLoading(false));
    dispatch(spacesActions.fetchItems());
  }, [dispatch]);

  return { isLoaded, isLoading, hasFailed: !isLoaded && failedAttempt === attempt, tryAgain };
};
