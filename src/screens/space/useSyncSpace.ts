import { useFocusEffect } from '@react-navigation/native';
import { useCallback } from 'react';
import { useAppDispatch, useAppSelector } from '@/store/core/hooks';
import { spacesActions } from '@/store/workspace/spaces/actions';
import { spacesSelectors } from '@/store/workspace/spaces/slice';

/** Live data starts once the member stays on a screen, so that passing through costs nothing. */
export const SYNC_DELAY = 2_000;

/** Follows who is present in the current space while the calling screen is in front. */
export const useSyncSpace = () => {
  const dispatch = useAppDispatch();
  const spaceId = useAppSelector(spacesSelectors.currentItemId);
  useFocusEffect(
    useCallback(() => {
      if (!spaceId) return;
      const timer = setTimeout(() => dispatch(spacesActions.syncInit(spaceId)), SYNC_DELAY);
      return () => {
        clearTimeout(timer);
        dispatch(spacesActions.syncCancel(spaceId));
      };
    }, [dispatch, spaceId]),
  );
};
