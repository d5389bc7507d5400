import { useEffect } from 'react';
import { AppState } from 'react-native';
import { useAppDispatch, useAppSelector } from '@/store/core/hooks';
import { spacesActions } from '@/store/workspace/spaces/actions';
import { spacesSelectors } from '@/store/workspace/spaces/slice';

const PAUSE_MS = 10_000;

/** Looks again and again whether somebody has let the member into a space, and tells once they have. */
export const useSpacesArrival = (onArrival: () => void) => {
  const dispatch = useAppDispatch();
  const hasSpaces = useAppSelector((state) => spacesSelectors.ids(state).length > 0);

  useEffect(() => {
    if (hasSpaces) {
      onArrival();
      return;
    }
    const ask = () => {
      if (AppState.currentState !== 'active') return;
      // A list that is there is not asked for again.
      dispatch(spacesActions.stateLoaded(false));
      dispatch(spacesActions.fetchItems());
    };
    const timer = setInterval(ask, PAUSE_MS);
    const listener = AppState.addEventListener('change', ask);
    return () => {
      clearInterval(timer);
      listener.remove();
    };
  }, [dispatch, hasSpaces, onArrival]);
};
