import { useCallback } from 'react';
import { usePersistentLoading } from '@/core/hooks/usePersistentLoading';
import { useAppDispatch, useAppSelector } from '@/store/core/hooks';
import { spacesActions } from '@/store/workspace/spaces/actions';
import { spacesSelectors } from '@/store/workspace/spaces/slice';

/** Asks for the member's spaces until they are there. */
export const useSpacesLoading = () => {
  const dispatch = useAppDispatch();
  const isLoaded = useAppSelector(spacesSelectors.stateLoaded);
  const isLoading = useAppSelector(spacesSelectors.stateLoading);
  const ask = useCallback(() => {
    dispatch(spacesActions.fetchItems());
  }, [dispatch]);
  const askAgain = useCallback(() => {
    // A request that still waits for its answer would keep the new one from starting.
    dispatch(spacesActions.stateLoading(false));
    ask();
  }, [ask, dispatch]);
  const loading = usePersistentLoading({ isLoaded, isLoading, ask, askAgain, longestPause: 30_000 });
  return { isLoaded, isLoading, ...loading };
};
