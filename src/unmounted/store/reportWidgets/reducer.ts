import type { ReportWidget } from '@/shared/records/report';
import type { StoreAction } from '@/store/core/actions';
import { spaceEndActions } from '@/store/core/contextActions';
import type { EntityAdapter, EntityState } from '@/store/core/entityAdapter';
import { createEntityReducer } from '@/store/core/reducers';
import { projectsActions } from '@/store/projects/projects/actions';
import { reportsActions } from '../reports/actions';
import { reportWidgetsActions } from './actions';

export type ReportWidgetsState = EntityState<ReportWidget>;

const { createItem, deleteItem, duplicateItem } = reportWidgetsActions;

export const createReportWidgetsReducer = (
  initialState: ReportWidgetsState,
  adapter: EntityAdapter<ReportWidget>,
) =>
  createEntityReducer(initialState, adapter, reportWidgetsActions)
    .handleAction(
      [createItem.success, duplicateItem.success],
      (state, { payload }: StoreAction<ReportWidget>) => adapter.addOne(payload, state),
    )
    .handleAction(deleteItem.success, (state, { payload: { widgetId } }) =>
      adapter.removeOne(widgetId, state),
    )
    .handleAction(
      [reportsActions.removeOne, reportsActions.refreshFromTemplate.success],
      (state, { payload: { id } }: StoreAction<{ id: string }>) =>
        adapter.removeMany(({ report }) => report === id, state),
    )
    .handleAction(
      [reportsActions.deleteSection.success, projectsActions.deleteSection.success],
      (state, { payload }: StoreAction<{ sectionId: string }>) =>
        adapter.removeMany(({ sectionId }) => sectionId === payload.sectionId, state),
    )
    .handleAction(spaceEndActions, () => initialState);
