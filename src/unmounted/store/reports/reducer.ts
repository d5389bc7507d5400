import type { ReportSection } from '@/shared/records/report';
import type { EntityId, StoreAction } from '@/store/core/actions';
import { spaceEndActions } from '@/store/core/contextActions';
import { type EntityAdapter, type EntityState, entityOf } from '@/store/core/entityAdapter';
import { createEntityReducer } from '@/store/core/reducers';
import { spacesActions } from '@/store/workspace/spaces/actions';
import type { DateRange } from '@/unmounted/shared/utils/dateRanges';
import { reportsActions } from './actions';
import type { StoredReport } from './reportsUtils';

export type ReportsState = EntityState<StoredReport> & {
  /** The section that was chosen in each report. */
  currentSectionMap: Record<EntityId, EntityId>;
  /** One for all reports. It outlives a change of space. */
  dateRange?: DateRange;
};

const {
  addSection,
  addSectionFromTemplate,
  cloneReport,
  createReport,
  createReportFromTemplate,
  deleteSection,
  duplicateSection,
  fetchItems,
  patchItem,
  refreshFromTemplate,
  sectionsReorder,
  setCurrentSection,
  unlinkTemplate,
  updateDateRange,
  updateReport,
  updateSection,
  updateSectionFilters,
  updateSectionLayout,
} = reportsActions;

type Answered = StoreAction<{ data: StoredReport }>;
type SectionAnswer = StoreAction<{ id: EntityId; sectionId: EntityId; data: ReportSection }>;
type NewSection = StoreAction<{ id: EntityId; data: ReportSection }>;

export const createReportsReducer = (initialState: ReportsState, adapter: EntityAdapter<StoredReport>) => {
  const merge = (state: ReportsState, { id, ...changes }: StoredReport) =>
    adapter.updateOne({ id, changes }, state);

  const changeSections = (
    state: ReportsState,
    id: EntityId,
    change: (sections: ReportSection[]) => ReportSection[],
  ) => {
    const report = entityOf(state.entities, id);
    return report ? merge(state, { id, sections: change(report.sections ?? []) }) : state;
  };

  return createEntityReducer(initialState, adapter, reportsActions)
    .handleAction(fetchItems.success, (state, { payload }) => adapter.setAll(payload, state))
    .handleAction([createReport.success, createReportFromTemplate.success], (state, { payload }: Answered) =>
      adapter.addOne(payload.data, state),
    )
    .handleAnswer(cloneReport.success, (state, { payload: { data }, meta }) =>
      // A copy can also go to another space.
      data.spaceId === meta.payload.sourceSpaceId ? adapter.addOne(data, state) : state,
    )
    .handleAction(updateReport.success, (state, { payload }) => merge(state, payload.data))
    .handleAction(refreshFromTemplate.success, (state, { payload: report }) => {
      const { [report.id]: _left, ...currentSectionMap } = state.currentSectionMap;
      return merge({ ...state, currentSectionMap }, report);
    })
    .handleAction(
      [patchItem.success, unlinkTemplate.success],
      (state, { payload }: StoreAction<StoredReport>) => merge(state, payload),
    )
    .handleAction(setCurrentSection, (state, { payload: { id, sectionId } }) => ({
      ...state,
      currentSectionMap: { ...state.currentSectionMap, [id]: sectionId },
    }))
    .handleAction(
      [updateSection.success, updateSectionLayout.success, updateSectionFilters.success],
      (state, { payload: { id, sectionId, data } }: SectionAnswer) =>
        changeSections(state, id, (sections) =>
          sections.map((section) => (section.id === sectionId ? data : section)),
        ),
    )
    .handleAction(deleteSection.success, (state, { payload: { id, sectionId } }) =>
      changeSections(state, id, (sections) => sections.filter((section) => section.id !== sectionId)),
    )
    .handleAction(
      [addSection.success, addSectionFromTemplate.success, duplicateSection.success],
      (state, { payload: { id, data } }: NewSection) =>
        changeSections(state, id, (sections) => [...sections, data]),
    )
    .handleAction(sectionsReorder.success, (state, { payload: { id, data } }) =>
      merge(state, { ...data, id }),
    )
    .handleAction(updateDateRange, (state, { payload: dateRange }) => ({ ...state, dateRange }))
    .handleAction(spacesActions.reorderEntities, (state, { payload: { reorder } }) => {
      if (reorder.navFolderId !== 'report') return state;
      const reports = reorder.items.flatMap((id) => entityOf(state.entities, id) ?? []);
      return adapter.setAll(reports, state);
    })
    .handleAction(spaceEndActions, ({ dateRange }) => ({ ...initialState, dateRange }));
};
