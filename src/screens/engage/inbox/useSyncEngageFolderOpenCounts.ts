import { useFocusEffect } from '@react-navigation/native';
import { useCallback } from 'react';
import { useAppDispatch, useAppSelector } from '@/store/core/hooks';
import { engageFoldersActions } from '@/store/engage/engageFolders/actions';
import { spacesSelectors } from '@/store/workspace/spaces/slice';

const PERIOD = 60_000;

/** Counts the folders' conversations each minute while the calling screen is in front. */
export const useSyncEngageFolderOpenCounts = () => {
  const dispatch = useAppDispatch();
  const spaceId = useAppSelector(spacesSelectors.currentItemId);
  useFocusEffect(
    useCallback(() => {
      if (!spaceId) return;
      const timer = setInterval(() => dispatch(engageFoldersActions.fetchOpenCounts({ spaceId })), PERIOD);
      return () => clearInterval(timer);
    }, [dispatch, spaceId]),
  );
};
