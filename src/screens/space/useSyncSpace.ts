import { useMemo } from 'react';
import { useAppSelector } from '@/store/core/hooks';
import { spacesActions } from '@/store/workspace/spaces/actions';
import { spacesSelectors } from '@/store/workspace/spaces/slice';
import { useFocusSync } from './useFocusSync';

/** Follows who is present in the current space while the calling screen is in front. */
export const useSyncSpace = () => {
  const spaceId = useAppSelector(spacesSelectors.currentItemId);
  const sync = useMemo(
    () =>
      spaceId
        ? { start: [spacesActions.syncInit(spaceId)], end: [spacesActions.syncCancel(spaceId)] }
        : undefined,
    [spaceId],
  );
  useFocusSync(sync);
};
