import { map } from 'rxjs';
import { NavFolderApiService } from '@/api/spaceServices';
import type { EpicBindings } from '@/store/core/epicMiddleware';
import { navFoldersEpics } from './epics';
import { createNavFoldersReducer, initialNavFoldersState, type NavFoldersState } from './reducer';
import { NavFoldersSelectors } from './selectors';

declare module '@/store/core/rootState' {
  interface RootState {
    navFolders: NavFoldersState;
  }
}

export const navFoldersReducer = createNavFoldersReducer(initialNavFoldersState);

export const navFoldersSelectors = new NavFoldersSelectors((state) => state.navFolders);

export const navFoldersEpicBindings = {
  fetchItems: (action$, state$, { ApiContainer }) =>
    navFoldersEpics.fetchItems(
      action$,
      state$.pipe(map(navFoldersSelectors.loadStates)),
      ApiContainer.get(NavFolderApiService),
    ),
} satisfies EpicBindings;
