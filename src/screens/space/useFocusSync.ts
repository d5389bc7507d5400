import { useFocusEffect } from '@react-navigation/native';
import { useCallback } from 'react';
import type { StoreAction } from '@/store/core/actions';
import { useAppDispatch } from '@/store/core/hooks';

/** Live data starts once the member stays on a screen, so that passing through costs nothing. */
const SYNC_DELAY = 2_000;

interface FocusSync {
  start: readonly StoreAction[];
  end: readonly StoreAction[];
}

/** Runs a sync while the calling screen is in front. It takes the same object until another sync is wanted. */
export const useFocusSync = (sync: FocusSync | undefined) => {
  const dispatch = useAppDispatch();
  useFocusEffect(
    useCallback(() => {
      if (!sync) return;
      const timer = setTimeout(() => sync.start.forEach(dispatch), SYNC_DELAY);
      return () => {
        clearTimeout(timer);
        sync.end.forEach(dispatch);
      };
    }, [dispatch, sync]),
  );
};
