import type { ReportWidget } from '@/shared/records/report';
import type { ActionOf } from '@/store/core/actions';
import { type EntityAdapter, entitiesOf } from '@/store/core/entityAdapter';
import type { reportWidgetsActions } from '@/unmounted/store/reportWidgets/actions';
import type { statusUpdatesActions } from '@/unmounted/store/statusUpdates/actions';
import {
  statusUpdateIdsWithCreated,
  statusUpdateIdsWithDeleted,
} from '@/unmounted/store/statusUpdates/statusUpdateLists';
import type { projectsActions } from '../projects/actions';
import type { Own, OwnFailure, OwnSuccess } from './actions';
import { type ProjectSectionsState, type SectionChanges, sectionOf } from './sectionChanges';
import { isPostSectionEntity, type ProjectSectionEntity } from './sectionEntities';

type State = ProjectSectionsState;

/** The lists of posts, assets, report widgets and status updates. */
export const createListHandlers = (
  adapter: EntityAdapter<ProjectSectionEntity>,
  { change }: SectionChanges,
) => {
  const removePostIdsFromSections = (state: State, postIds: readonly string[]) =>
    adapter.updateMany(
      entitiesOf(state.entities, state.ids)
        .filter(isPostSectionEntity)
        .filter(({ entityIds }) => entityIds.some((id) => postIds.includes(id)))
        .map(({ id, entityIds }) => ({
          id,
          changes: { entityIds: entityIds.filter((postId) => !postIds.includes(postId)) },
        })),
      state,
    );

  const addWidgetId = (state: State, sectionId: string | null | undefined, widgetId: string) => {
    const section = sectionOf(state, sectionId, 'reportDashboard');
    if (!section || section.entityIds.includes(widgetId)) return state;
    return change(state, section, { entityIds: [...section.entityIds, widgetId] });
  };

  return {
    upsertSection: (state: State, { payload: section }: { payload: ProjectSectionEntity }) =>
      adapter.upsertOne(section, state),

    assetsSectionFetching: (state: State, { payload }: Own<'fetchSectionAssets'>) => {
      const { sectionId: id, projectId } = payload;
      const request = { loading: true, failed: false, stale: false };
      const section = sectionOf(state, id, 'assets');
      if (section) return change(state, section, request);
      const empty = { assetIds: [], folderIds: [], pathIds: [], openFolderId: null, exhausted: false };
      return adapter.upsertOne({ id, projectId, type: 'assets', ...empty, ...request }, state);
    },

    assetsSectionFetched: (state: State, { payload: page, meta }: OwnSuccess<'fetchSectionAssets'>) => {
      const section = sectionOf(state, page.id, 'assets');
      const fresh = { ...page, stale: section?.stale ?? false };
      if (!section || !meta.payload.request.skip) return adapter.upsertOne(fresh, state);
      const { folderIds, pathIds } = section;
      const assetIds = [...new Set([...section.assetIds, ...page.assetIds])];
      return adapter.upsertOne({ ...fresh, assetIds, folderIds, pathIds }, state);
    },

    assetsSectionFailed: (state: State, { meta }: OwnFailure<'fetchSectionAssets'>) =>
      change(state, sectionOf(state, meta.payload.sectionId, 'assets'), { loading: false, failed: true }),

    assetsSectionInvalidated: (state: State, { payload }: Own<'invalidateSectionAssets'>) =>
      change(state, sectionOf(state, payload.sectionId, 'assets'), { stale: true }),

    postDeleted: (state: State, { payload: id }: { payload: string }) =>
      removePostIdsFromSections(state, [id]),
    postsDeleted: (state: State, { payload: ids }: { payload: string[] }) =>
      removePostIdsFromSections(state, ids),

    statusUpdateCreated: (
      state: State,
      { payload: { id }, meta }: ActionOf<typeof statusUpdatesActions.createStatusUpdate.success>,
    ) => {
      const section = sectionOf(state, meta.payload.sectionId, 'updates');
      const entityIds = section && statusUpdateIdsWithCreated(section.entityIds, id);
      return entityIds ? change(state, section, { entityIds }) : state;
    },

    statusUpdateDeleted: (
      state: State,
      { payload, meta }: ActionOf<typeof statusUpdatesActions.deleteStatusUpdate.success>,
    ) => {
      const section = sectionOf(state, meta.payload.sectionId, 'updates');
      if (!section) return state;
      return change(state, section, {
        entityIds: statusUpdateIdsWithDeleted(section.entityIds, payload.statusUpdateId),
      });
    },

    widgetCreated: (state: State, { payload: widget }: { payload: ReportWidget }) =>
      addWidgetId(state, widget.sectionId, widget.id),

    widgetAddedOne: (
      state: State,
      { payload: { entity: widget } }: ActionOf<typeof reportWidgetsActions.addOne>,
    ) => addWidgetId(state, widget.sectionId, widget.id),

    widgetDeleted: (
      state: State,
      { payload: { widgetId, sectionId } }: ActionOf<typeof reportWidgetsActions.deleteItem.success>,
    ) => {
      const section = sectionOf(state, sectionId, 'reportDashboard');
      if (!section?.entityIds.includes(widgetId)) return state;
      return change(state, section, { entityIds: section.entityIds.filter((id) => id !== widgetId) });
    },

    sectionDeleted: (state: State, { payload }: ActionOf<typeof projectsActions.deleteSection.success>) =>
      adapter.removeOne(payload.sectionId, state),

    projectDeleted: (state: State, { payload }: ActionOf<typeof projectsActions.deleteProject.success>) =>
      adapter.removeMany(({ projectId }) => projectId === payload.projectId, state),
  };
};
