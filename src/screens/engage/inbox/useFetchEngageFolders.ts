import { useCallback, useEffect } from 'react';
import { usePersistentLoading } from '@/core/hooks/usePersistentLoading';
import { useAppDispatch, useAppSelector } from '@/store/core/hooks';
import { navFoldersActions } from '@/store/engage/navFolders/actions';
import { navFoldersSelectors } from '@/store/engage/navFolders/slice';
import { spacesSelectors } from '@/store/workspace/spaces/slice';
import { useNewFolders } from './useNewFolders';

const navArea = 'engage';
const loadStateSelector = navFoldersSelectors.loadState(navArea);
const currentItemIdSelector = navFoldersSelectors.currentItemId(navArea);
const firstItemIdSelector = navFoldersSelectors.firstFolderItemId(navArea);

/** Loads the folders of the inbox, and opens the first one while none is open. */
export const useFetchEngageFolders = () => {
  const dispatch = useAppDispatch();
  const spaceId = useAppSelector(spacesSelectors.currentItemId);
  const { loaded: isLoaded = false, loading: isLoading = false } = useAppSelector(loadStateSelector) ?? {};
  const currentItemId = useAppSelector(currentItemIdSelector);
  const firstItemId = useAppSelector(firstItemIdSelector);

  const ask = useCallback(() => {
    if (spaceId) dispatch(navFoldersActions.fetchItems({ spaceId, navArea }));
  }, [dispatch, spaceId]);
  const askAgain = useCallback(() => {
    if (spaceId) dispatch(navFoldersActions.fetchItems({ spaceId, navArea, force: true }));
  }, [dispatch, spaceId]);
  useNewFolders(spaceId);
  const loading = usePersistentLoading({ isLoaded, isLoading, ask: spaceId ? ask : undefined, askAgain });

  useEffect(() => {
    if (isLoaded && !currentItemId && firstItemId) {
      dispatch(navFoldersActions.setCurrentItemId({ navArea, itemId: firstItemId }));
    }
  }, [currentItemId, dispatch, firstItemId, isLoaded]);

  return { isLoaded, ...loading };
};
