import { NavFolderApiService } from '@/api/spaceServices';
import { bindEpic, service, watch } from '@/store/core/bindEpic';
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
  fetchItems: bindEpic(
    navFoldersEpics.fetchItems,
    watch(navFoldersSelectors.loadStates),
    service(NavFolderApiService),
  ),
} satisfies EpicBindings;
