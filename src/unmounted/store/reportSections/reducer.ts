import type { ReportSection, ReportWidget } from '@/shared/records/report';
import type { EntityId, StoreAction } from '@/store/core/actions';
import { spaceEndActions } from '@/store/core/contextActions';
import { type EntityAdapter, type EntityState, entityOf } from '@/store/core/entityAdapter';
import { createEntityReducer } from '@/store/core/reducers';
import { reportsActions } from '../reports/actions';
import { reportWidgetsActions } from '../reportWidgets/actions';
import { statusUpdatesActions } from '../statusUpdates/actions';
import { statusUpdateIdsWithCreated, statusUpdateIdsWithDeleted } from '../statusUpdates/statusUpdateLists';
import { type ReportSectionEntity, reportSectionsActions } from './actions';

export type ReportSectionsState = EntityState<ReportSectionEntity>;

const { fetchSectionWidgets, fetchStatusUpdates } = reportSectionsActions;

export const createReportSectionsReducer = (
  initialState: ReportSectionsState,
  adapter: EntityAdapter<ReportSectionEntity>,
) => {
  /** Changes what a held section of this type lists; `change` gives nothing where all stays as it is. */
  const changeList = (
    state: ReportSectionsState,
    id: EntityId | undefined | null,
    type: ReportSection['type'],
    change: (ids: EntityId[]) => EntityId[] | undefined,
  ) => {
    const section = entityOf(state.entities, id);
    const entityIds = section?.type === type ? change(section.entityIds) : undefined;
    return section && entityIds
      ? adapter.updateOne({ id: section.id, changes: { entityIds } }, state)
      : state;
  };

  const addWidgetId = (state: ReportSectionsState, { id, sectionId }: ReportWidget) =>
    changeList(state, sectionId, 'reportDashboard', (ids) => (ids.includes(id) ? undefined : [...ids, id]));

  return createEntityReducer(initialState, adapter, reportSectionsActions)
    .handleAction(
      [fetchSectionWidgets.success, fetchStatusUpdates.success],
      (state, { payload }: StoreAction<ReportSectionEntity>) => adapter.upsertOne(payload, state),
    )
    .handleAnswer(statusUpdatesActions.createStatusUpdate.success, (state, { payload: { id }, meta }) =>
      changeList(state, meta.payload.sectionId, 'updates', (ids) => statusUpdateIdsWithCreated(ids, id)),
    )
    .handleAnswer(statusUpdatesActions.deleteStatusUpdate.success, (state, { payload, meta }) =>
      changeList(state, meta.payload.sectionId, 'updates', (ids) =>
        statusUpdateIdsWithDeleted(ids, payload.statusUpdateId),
      ),
    )
    .handleAction(
      [reportWidgetsActions.createItem.success, reportWidgetsActions.duplicateItem.success],
      (state, { payload }: StoreAction<ReportWidget>) => addWidgetId(state, payload),
    )
    .handleAction(reportWidgetsActions.addOne, (state, { payload: { entity } }) => addWidgetId(state, entity))
    .handleAction(reportWidgetsActions.deleteItem.success, (state, { payload: { widgetId, sectionId } }) =>
      changeList(state, sectionId, 'reportDashboard', (ids) => ids.filter((id) => id !== widgetId)),
    )
    .handleAction(reportsActions.deleteSection.success, (state, { payload: { sectionId } }) =>
      adapter.removeOne(sectionId, state),
    )
    .handleAction(
      [reportsActions.removeOne, reportsActions.refreshFromTemplate.success],
      (state, { payload: { id } }: StoreAction<{ id: EntityId }>) =>
        adapter.removeMany(({ reportId }) => reportId === id, state),
    )
    .handleAction(spaceEndActions, () => initialState);
};
