import { useCallback } from 'react';
import { useFocusEffect } from '@/core/hooks/page';
import { steadyTime } from '@/platform/steadyTime';
import type { StoreAction } from '@/store/core/actions';
import { useAppDispatch } from '@/store/core/hooks';

/** Live data starts once the member stays on a screen, so that passing through costs nothing. */
const SYNC_DELAY = 2_000;

interface FocusSync {
  start: readonly StoreAction[];
  end: readonly StoreAction[];
}

/**
 * Until when each sync ran, and in which store. What happens between two screens that follow the same would be missed for
 * good.
 */
const ran = new WeakMap<FocusSync, { dispatch: object; until: number }>();
const HANDOVER = 100;

const isHandedOver = (sync: FocusSync, dispatch: object) => {
  const last = ran.get(sync);
  return last?.dispatch === dispatch && steadyTime() - last.until < HANDOVER;
};

/** Runs a sync while the calling screen is in front. It takes the same object until another sync is wanted. */
export const useFocusSync = (sync: FocusSync | undefined) => {
  const dispatch = useAppDispatch();
  useFocusEffect(
    useCallback(() => {
      if (!sync) return;
      const start = () => {
        ran.set(sync, { dispatch, until: Number.POSITIVE_INFINITY });
        sync.start.forEach(dispatch);
      };
      // The screen before ends it only after this one has come to the front.
      const timer = setTimeout(start, isHandedOver(sync, dispatch) ? 0 : SYNC_DELAY);
      return () => {
        clearTimeout(timer);
        const last = ran.get(sync);
        if (last?.until === Number.POSITIVE_INFINITY) last.until = steadyTime();
        sync.end.forEach(dispatch);
      };
    }, [dispatch, sync]),
  );
};
