import { useCallback } from 'react';
import { useFocusEffect } from '@/core/hooks/page';
import { useAppDispatch } from '@/store/core/hooks';
import { inboxCollisionsActions } from '@/store/engage/inboxCollisions/actions';

/** Listens to who reads and types in conversations, at once, while the calling screen is in front. */
export const useSyncInboxCollisions = (isEnabled = true) => {
  const dispatch = useAppDispatch();
  useFocusEffect(
    useCallback(() => {
      if (!isEnabled) return;
      dispatch(inboxCollisionsActions.syncInit());
      return () => {
        dispatch(inboxCollisionsActions.syncCancel());
      };
    }, [dispatch, isEnabled]),
  );
};
