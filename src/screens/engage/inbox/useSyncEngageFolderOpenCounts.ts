import { useCallback, useRef } from 'react';
import { useFocusEffect } from '@/core/hooks/page';
import { watchAbsence } from '@/platform/absence';
import { livedTime } from '@/platform/steadyTime';
import { useAppDispatch, useAppSelector } from '@/store/core/hooks';
import { engageFoldersActions } from '@/store/engage/engageFolders/actions';
import { spacesSelectors } from '@/store/workspace/spaces/slice';

const PERIOD = 60_000;
const RETURN_PAUSE = 2_000;

/**
 * Counts the folders' conversations each minute while the calling screen is in front, and soon after a return to it, or to
 * the app, when the minute is over.
 */
export const useSyncEngageFolderOpenCounts = () => {
  const dispatch = useAppDispatch();
  const spaceId = useAppSelector(spacesSelectors.currentItemId);
  const next = useRef<{ spaceId?: string; dueAt: number }>({ dueAt: 0 });
  useFocusEffect(
    useCallback(() => {
      if (!spaceId) return;
      const beginMinute = () => {
        next.current = { spaceId, dueAt: livedTime() + PERIOD };
      };
      if (next.current.spaceId !== spaceId) beginMinute();
      let timer: ReturnType<typeof setTimeout>;
      const count = () => {
        dispatch(engageFoldersActions.fetchOpenCounts({ spaceId }));
        beginMinute();
        timer = setTimeout(count, PERIOD);
      };
      const goOn = () => {
        clearTimeout(timer);
        timer = setTimeout(count, Math.max(next.current.dueAt - livedTime(), RETURN_PAUSE));
      };
      goOn();
      const absence = watchAbsence({ onReturn: goOn });
      return () => {
        clearTimeout(timer);
        absence.end();
      };
    }, [dispatch, spaceId]),
  );
};
