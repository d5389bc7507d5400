import { useEffect, useRef } from 'react';
import { useAppDispatch, useAppSelector } from '@/store/core/hooks';
import { spacesActions } from '@/store/workspace/spaces/actions';
import { spacesSelectors } from '@/store/workspace/spaces/slice';

const FIRST_PAUSE = 2_000;
const LONGEST_PAUSE = 30_000;

/** Asks for the member's spaces until they are there, with a pause after each failure that grows. */
export const useSpacesLoading = () => {
  const dispatch = useAppDispatch();
  const isLoaded = useAppSelector(spacesSelectors.stateLoaded);
  const isLoading = useAppSelector(spacesSelectors.stateLoading);
  const pause = useRef(0);
  useEffect(() => {
    if (isLoaded || isLoading) return;
    const timer = setTimeout(() => {
      pause.current = Math.min(Math.max(2 * pause.current, FIRST_PAUSE), LONGEST_PAUSE);
      dispatch(spacesActions.fetchItems());
    }, pause.current);
    return () => clearTimeout(timer);
  }, [dispatch, isLoaded, isLoading]);
  return { isLoaded, isLoading };
};
