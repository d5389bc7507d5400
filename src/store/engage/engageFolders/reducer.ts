import type { EngageDateRange } from '@/shared/records/engageFolder';
import { sessionEndActions, spaceEndActions } from '@/store/core/contextActions';
import { createReducer } from '@/store/core/reducers';
import { engageFoldersActions, type FolderCounts } from './actions';

export interface EngageFoldersState {
  openCounts: FolderCounts;
  unreadCounts: FolderCounts;
  dateRange: EngageDateRange;
}

const { fetchOpenCounts, setItemOpenCount, updateDateRange } = engageFoldersActions;

/** The held object stays where nothing changed, so that nobody draws anew after a count without news, or without any. */
const withCounts = (held: FolderCounts, counts: FolderCounts | null) =>
  Object.entries(counts ?? {}).some(([id, count]) => held[id] !== count) ? { ...held, ...counts } : held;

export const createEngageFoldersReducer = (initialState: EngageFoldersState) => {
  const countAnew = (state: EngageFoldersState, open: FolderCounts, unread: FolderCounts) => {
    const openCounts = withCounts(state.openCounts, open);
    const unreadCounts = withCounts(state.unreadCounts, unread);
    return openCounts === state.openCounts && unreadCounts === state.unreadCounts
      ? state
      : { ...state, openCounts, unreadCounts };
  };
  return createReducer(initialState)
    .handleAction(fetchOpenCounts.success, (state, { payload }) =>
      countAnew(state, payload.openCounts, payload.unreadCounts),
    )
    .handleAction(setItemOpenCount, (state, { payload: { id, openCount } }) =>
      countAnew(state, { [id]: openCount }, {}),
    )
    .handleAction(updateDateRange, (state, { payload }) => ({ ...state, dateRange: payload }))
    .handleAction(spaceEndActions, ({ dateRange }) => ({
      ...initialState,
      dateRange,
    }))
    .handleAction(Object.values(sessionEndActions), () => initialState);
};
