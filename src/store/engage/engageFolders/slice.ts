import { EngageFolderApiService } from '@/api/engageServices';
import { firstEngageDateRange } from '@/shared/utils/inboxQueries';
import { bindEpic, service, watch } from '@/store/core/bindEpic';
import type { EpicBindings } from '@/store/core/epicMiddleware';
import { navFoldersSelectors } from '../navFolders/slice';
import { engageFoldersEpics } from './epics';
import { createEngageFoldersReducer, type EngageFoldersState } from './reducer';
import { EngageFoldersSelectors } from './selectors';

declare module '@/store/core/rootState' {
  interface RootState {
    engageFolders: EngageFoldersState;
  }
}

export const engageFoldersReducer = createEngageFoldersReducer({
  openCounts: {},
  unreadCounts: {},
  dateRange: firstEngageDateRange(),
});

export const engageFoldersSelectors = new EngageFoldersSelectors(
  (state) => state.engageFolders,
  navFoldersSelectors,
);

export const fetchOpenCounts = {
  fetchOpenCounts: bindEpic(
    engageFoldersEpics.fetchOpenCounts,
    watch(({ spaces }) => spaces),
    watch(engageFoldersSelectors.dateRange),
    service(EngageFolderApiService),
  ),
} satisfies EpicBindings;
