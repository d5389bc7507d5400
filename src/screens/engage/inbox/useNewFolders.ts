import { useCallback, useEffect, useRef } from 'react';
import type { Subscription } from 'rxjs';
import { useApiService } from '@/api/http/ApiContainerProvider';
import { NavFolderApiService } from '@/api/spaceServices';
import { useReturnToApp } from '@/core/hooks/useReturnToApp';
import { isDeepEqual } from '@/shared/utils/isDeepEqual';
import { useAppStore } from '@/store/core/hooks';
import { engageFoldersActions } from '@/store/engage/engageFolders/actions';
import { navFoldersActions } from '@/store/engage/navFolders/actions';
import { navFoldersSelectors } from '@/store/engage/navFolders/slice';

const navArea = 'engage';
const foldersSelector = navFoldersSelectors.navFolders(navArea);
const loadStateSelector = navFoldersSelectors.loadState(navArea);

/** Folders are set up on the web: whoever comes back from there finds them. Until then, those that are held stay. */
export const useNewFolders = (spaceId: string | undefined) => {
  const store = useAppStore();
  const folderApi = useApiService(NavFolderApiService);
  const reading = useRef<Subscription>(undefined);
  // biome-ignore lint/correctness/useExhaustiveDependencies: another space has folders of its own
  useEffect(() => () => reading.current?.unsubscribe(), [spaceId]);

  useReturnToApp(
    useCallback(() => {
      reading.current?.unsubscribe();
      if (!spaceId) return;
      reading.current = folderApi.fetchNavFolders(spaceId, navArea).subscribe({
        next: (items) => {
          const state = store.getState();
          if (!loadStateSelector(state)?.loaded || isDeepEqual(foldersSelector(state), items)) return;
          store.dispatch(navFoldersActions.setItems({ navArea, items }));
          store.dispatch(engageFoldersActions.fetchOpenCounts({ spaceId }));
        },
        error: () => {},
      });
    }, [folderApi, spaceId, store]),
  );
};
