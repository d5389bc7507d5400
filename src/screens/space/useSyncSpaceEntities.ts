import { useFocusEffect } from '@react-navigation/native';
import { useCallback } from 'react';
import { useAppDispatch } from '@/store/core/hooks';
import { entityStoriesActions } from '@/store/workspace/entityStories/actions';
import { entityTaggingsActions } from '@/store/workspace/entityTaggings/actions';
import { entityWatchersActions } from '@/store/workspace/entityWatchers/actions';
import { SYNC_DELAY } from './useSyncSpace';

const SYNCED = [entityTaggingsActions, entityWatchersActions, entityStoriesActions];

/** Follows the tags, watchers and stories of records while the calling screen is in front. */
export const useSyncSpaceEntities = () => {
  const dispatch = useAppDispatch();
  useFocusEffect(
    useCallback(() => {
      const timer = setTimeout(() => {
        for (const { syncInit } of SYNCED) dispatch(syncInit());
      }, SYNC_DELAY);
      return () => {
        clearTimeout(timer);
        for (const { syncCancel } of SYNCED) dispatch(syncCancel());
      };
    }, [dispatch]),
  );
};
