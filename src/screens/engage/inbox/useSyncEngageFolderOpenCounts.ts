import { useFocusEffect } from '@react-navigation/native';
import { useCallback, useRef } from 'react';
import { steadyTime } from '@/platform/steadyTime';
import { useAppDispatch, useAppSelector } from '@/store/core/hooks';
import { engageFoldersActions } from '@/store/engage/engageFolders/actions';
import { spacesSelectors } from '@/store/workspace/spaces/slice';

const PERIOD = 60_000;
const RETURN_PAUSE = 2_000;

/**
 * Counts the folders' conversations each minute while the calling screen is in front, and soon after a return to it when
 * the minute is over.
 */
export const useSyncEngageFolderOpenCounts = () => {
  const dispatch = useAppDispatch();
  const spaceId = useAppSelector(spacesSelectors.currentItemId);
  const next = useRef<{ spaceId: string; dueAt: number }>(undefined);
  useFocusEffect(
    useCallback(() => {
      if (!spaceId) return;
      let timer: ReturnType<typeof setTimeout>;
      const countIn = (pause: number) => {
        timer = setTimeout(() => {
          dispatch(engageFoldersActions.fetchOpenCounts({ spaceId }));
          next.current = { spaceId, dueAt: steadyTime() + PERIOD };
          countIn(PERIOD);
        }, pause);
      };
      if (next.current?.spaceId !== spaceId) next.current = { spaceId, dueAt: steadyTime() + PERIOD };
      countIn(Math.max(next.current.dueAt - steadyTime(), RETURN_PAUSE));
      return () => clearTimeout(timer);
    }, [dispatch, spaceId]),
  );
};
