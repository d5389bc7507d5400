import type { EntityId } from '@/store/core/actions';
import { spaceEndActions } from '@/store/core/contextActions';
import type { EntityAdapter, EntityState } from '@/store/core/entityAdapter';
import { createEntityReducer } from '@/store/core/reducers';
import { sharedLinksActions } from './actions';
import type { StoredSharedLink } from './sharedLinksUtils';

type Marks = Record<EntityId, true>;

/** Whose lists of links are there: by the id of what they lead to, or for the whole space. */
export type LoadedRegistry = {
  reportDashboard: Marks;
  project: Marks;
  publishPost: Marks;
  postGroup: Marks;
  publishCalendar: boolean;
  channelManage: boolean;
};

export type SharedLinksState = EntityState<StoredSharedLink> & { loadedRegistry: LoadedRegistry };

const {
  createReportItem,
  deleteItem,
  fetchChannelManageItems,
  fetchPostGroupItems,
  fetchPostItems,
  fetchProjectItems,
  fetchPublishCalendarItems,
  fetchReportItems,
  fetchSpaceItems,
  updateItem,
} = sharedLinksActions;

export const createSharedLinksReducer = (
  initialState: SharedLinksState,
  adapter: EntityAdapter<StoredSharedLink>,
) => {
  const add = (
    state: SharedLinksState,
    links: readonly StoredSharedLink[],
    loaded: Partial<LoadedRegistry>,
  ): SharedLinksState => ({
    ...adapter.addMany(links, state),
    loadedRegistry: { ...state.loadedRegistry, ...loaded },
  });
  const mark = (marks: Marks, id: EntityId): Marks => ({ ...marks, [id]: true });

  return createEntityReducer(initialState, adapter, sharedLinksActions)
    .handleAction(fetchReportItems.success, (state, { payload: { items, reportId } }) =>
      add(state, items, { reportDashboard: mark(state.loadedRegistry.reportDashboard, reportId) }),
    )
    .handleAction(fetchProjectItems.success, (state, { payload: { items, projectId } }) =>
      add(state, items, { project: mark(state.loadedRegistry.project, projectId) }),
    )
    .handleAction(fetchPostItems.success, (state, { payload: { items, postId } }) =>
      add(state, items, { publishPost: mark(state.loadedRegistry.publishPost, postId) }),
    )
    .handleAction(fetchPostGroupItems.success, (state, { payload: { items, postGroupId } }) =>
      add(state, items, { postGroup: mark(state.loadedRegistry.postGroup, postGroupId) }),
    )
    .handleAction(fetchPublishCalendarItems.success, (state, { payload }) =>
      add(state, payload, { publishCalendar: true }),
    )
    .handleAction(fetchChannelManageItems.success, (state, { payload }) =>
      add(state, payload, { channelManage: true }),
    )
    .handleAction(fetchSpaceItems.success, (state, { payload }) => adapter.upsertMany(payload, state))
    .handleAction(createReportItem.success, (state, { payload }) => adapter.addOne(payload, state))
    .handleAction(updateItem.success, (state, { payload: { id, ...changes } }) =>
      adapter.updateOne({ id, changes }, state),
    )
    .handleAction(deleteItem.success, (state, { payload: id }) => adapter.removeOne(id, state))
    .handleAction(spaceEndActions, () => ({ ...initialState }));
};
