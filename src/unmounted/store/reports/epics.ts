import { filter, map, mergeMap, type Observable, tap, throttleTime, timer, withLatestFrom } from 'rxjs';
import type { ReportApiService, ReportTemplateApiService } from '@/api/reportServices';
import type { Report } from '@/shared/records/report';
import type { EntityId, StoreAction } from '@/store/core/actions';
import { whenSpaceEnds, withCurrentId } from '@/store/core/lifetimes';
import { type Action$, isOfType, switchMapByKey } from '@/store/core/operators';
import { changesRecord, read, readable, write, writeEach } from '@/store/core/requests';
import { succeedWithCreator } from '@/store/workspace/createdBys/creators';
import { reportsActions } from './actions';
import type { ReportsState } from './reducer';
import { reportsUtils, type StoredReport } from './reportsUtils';

const {
  addSection,
  addSectionFromTemplate,
  cloneReport,
  createReport,
  createReportFromTemplate,
  deleteSection,
  duplicateSection,
  fetchActiveSpaceItems,
  fetchItems,
  patchItem,
  refreshFromTemplate,
  sectionsReorder,
  stateLoaded,
  stateLoading,
  unlinkTemplate,
  updateReport,
  updateSection,
  updateSectionFilters,
  updateSectionLayout,
} = reportsActions;

const PATCH_PAUSE_MS = 300;
const ADDING_PAUSE_MS = 1000;

const ofSpace = (action$: Action$) => ({ until: whenSpaceEnds(action$) });

const succeedWithData = (report: Report, succeed: (answer: { data: StoredReport }) => StoreAction) =>
  succeedWithCreator(report, (data) => succeed({ data }));

export const reportsEpics = {
  fetchActiveSpaceItems: (action$: Action$, spaceId$: Observable<EntityId | undefined>) =>
    withCurrentId(action$, fetchActiveSpaceItems, spaceId$).pipe(
      map(([, spaceId]) => fetchItems({ spaceId })),
    ),

  fetchItems: (action$: Action$, state$: Observable<ReportsState>, reportApi: ReportApiService) => {
    let answered = -1;
    return action$.pipe(
      isOfType(fetchItems),
      withLatestFrom(state$),
      filter(([{ payload }, { loading, loaded }]) => payload.force || (!loading && !loaded)),
      mergeMap(([action], position) =>
        read(action$, fetchItems, ({ payload: { spaceId } }) => reportApi.fetchItems(spaceId), {
          ...ofSpace(action$),
          loading: stateLoading,
          results: (reports, succeed) => {
            const { createdBysAction, entities } = reportsUtils.normalizeReportsList(reports);
            // A forced read runs beside others. What an earlier one tells later is old: only whoever waits for it hears of it.
            if (position < answered) return [{ ...succeed(entities), isLate: true }];
            answered = position;
            return [createdBysAction, succeed(entities), stateLoaded(true)];
          },
        })(action),
      ),
    );
  },

  createReport: (action$: Action$, reportApi: ReportApiService) =>
    writeEach(action$, createReport, ({ payload: { spaceId, data } }) => reportApi.create(spaceId, data), {
      ...ofSpace(action$),
      results: succeedWithData,
    }),

  createReportFromTemplate: (action$: Action$, reportApi: ReportApiService) =>
    writeEach(
      action$,
      createReportFromTemplate,
      ({ payload: { spaceId, templateId, data } }) => reportApi.createFromTemplate(spaceId, templateId, data),
      { ...ofSpace(action$), results: succeedWithData },
    ),

  cloneReport: (action$: Action$, reportApi: ReportApiService) =>
    writeEach(
      action$,
      cloneReport,
      ({ payload: { reportId, data } }) => reportApi.cloneReport(reportId, data),
      { ...ofSpace(action$), results: succeedWithData },
    ),

  updateReport: (action$: Action$, reportApi: ReportApiService) =>
    writeEach(
      action$,
      updateReport,
      ({ payload: { reportId, data } }) =>
        reportApi.update(reportId, data).pipe(changesRecord(reportId, () => reportApi.getReport(reportId))),
      {
        ...ofSpace(action$),
        results: succeedWithData,
      },
    ),

  refreshFromTemplate: (action$: Action$, reportApi: ReportApiService) =>
    writeEach(
      action$,
      refreshFromTemplate,
      ({ payload: { reportId } }) =>
        reportApi
          .refreshFromTemplate(reportId)
          .pipe(changesRecord(reportId, () => reportApi.getReport(reportId))),
      { ...ofSpace(action$), results: succeedWithCreator },
    ),

  unlinkTemplate: (action$: Action$, reportApi: ReportApiService) =>
    writeEach(
      action$,
      unlinkTemplate,
      ({ payload: { reportId } }) =>
        reportApi.unlinkTemplate(reportId).pipe(changesRecord(reportId, () => reportApi.getReport(reportId))),
      {
        ...ofSpace(action$),
        results: succeedWithCreator,
      },
    ),

  /** Saved as one types: one request for the changes of a moment, answered to the last of them. */
  patchItem: (action$: Action$, reportApi: ReportApiService) => {
    // What no answer has confirmed yet goes out again with the next change, which would drop it otherwise.
    const unconfirmed = new Map<EntityId, object>();
    const save = write(
      patchItem,
      ({ payload: { id } }) => {
        const updates = unconfirmed.get(id) ?? {};
        const isNewest = () => unconfirmed.get(id) === updates;
        const forget = () => isNewest() && unconfirmed.delete(id);
        return reportApi.patchItem(id, updates).pipe(
          tap({ next: forget, error: forget }),
          changesRecord(id, () => reportApi.getReport(id)),
        );
      },
      { ...ofSpace(action$), results: succeedWithCreator },
    );
    return action$.pipe(
      isOfType(patchItem),
      tap(({ payload: { id, updates } }) => unconfirmed.set(id, { ...unconfirmed.get(id), ...updates })),
      switchMapByKey(
        ({ payload: { id } }) => id,
        (action) => timer(PATCH_PAUSE_MS).pipe(mergeMap(() => save(action))),
      ),
    );
  },

  /** An impatient second tap adds no second section. */
  addSection: (action$: Action$, reportApi: ReportApiService) =>
    action$.pipe(
      isOfType(addSection),
      throttleTime(ADDING_PAUSE_MS),
      mergeMap(
        write(addSection, ({ payload: { id, data } }) => reportApi.addSection(id, data).pipe(readable()), {
          ...ofSpace(action$),
          results: (data, succeed, { payload: { id } }) => [succeed({ id, data })],
        }),
      ),
    ),

  addSectionFromTemplate: (action$: Action$, templateApi: ReportTemplateApiService) =>
    action$.pipe(
      isOfType(addSectionFromTemplate),
      throttleTime(ADDING_PAUSE_MS),
      mergeMap(
        write(
          addSectionFromTemplate,
          ({ payload: { id, templateId, data } }) =>
            templateApi.createSectionFromTemplate(id, templateId, data).pipe(readable()),
          {
            ...ofSpace(action$),
            results: (data, succeed, { payload: { id } }) => [succeed({ id, data })],
          },
        ),
      ),
    ),

  updateSection: (action$: Action$, reportApi: ReportApiService) =>
    action$.pipe(
      isOfType(updateSection),
      switchMapByKey(
        ({ payload: { id, sectionId } }) => JSON.stringify([id, sectionId]),
        write(
          updateSection,
          ({ payload: { sectionId, data } }) =>
            reportApi.updateSection(sectionId, data).pipe(changesRecord(sectionId)),
          {
            ...ofSpace(action$),
            results: (data, succeed, { payload: { id, sectionId, range, timezone } }) => [
              succeed({ id, sectionId, range, timezone, data }),
            ],
          },
        ),
      ),
    ),

  deleteSection: (action$: Action$, reportApi: ReportApiService) =>
    writeEach(action$, deleteSection, ({ payload: { sectionId } }) => reportApi.deleteSection(sectionId), {
      ...ofSpace(action$),
      results: (_answer, succeed, { payload }) => [succeed(payload)],
    }),

  duplicateSection: (action$: Action$, reportApi: ReportApiService) =>
    writeEach(
      action$,
      duplicateSection,
      ({ payload: { sectionId, data } }) => reportApi.duplicateSection(sectionId, data).pipe(readable()),
      { ...ofSpace(action$), results: (data, succeed, { payload: { id } }) => [succeed({ id, data })] },
    ),

  sectionsReorder: (action$: Action$, reportApi: ReportApiService) =>
    action$.pipe(
      isOfType(sectionsReorder),
      switchMapByKey(
        ({ payload: { id } }) => id,
        write(
          sectionsReorder,
          ({ payload: { id, data } }) =>
            reportApi.sectionsReorder(id, data).pipe(changesRecord(id, () => reportApi.getReport(id))),
          {
            ...ofSpace(action$),
            results: (report, succeed, { payload: { id } }) =>
              succeedWithCreator(report, (data) => succeed({ id, data })),
          },
        ),
      ),
    ),

  /** Only dashboards have filters. */
  updateSectionFilters: (action$: Action$, reportApi: ReportApiService) =>
    writeEach(
      action$,
      updateSectionFilters,
      ({ payload: { sectionId, filters } }) =>
        reportApi
          .updateSection(sectionId, { type: 'reportDashboard', filters })
          .pipe(changesRecord(sectionId)),
      {
        ...ofSpace(action$),
        results: (data, succeed, { payload: { id, sectionId, range, timezone } }) => [
          succeed({ id, sectionId, range, timezone, data }),
        ],
      },
    ),

  updateSectionLayout: (action$: Action$, reportApi: ReportApiService) =>
    writeEach(
      action$,
      updateSectionLayout,
      ({ payload: { sectionId, data } }) =>
        reportApi.updateSection(sectionId, data).pipe(changesRecord(sectionId)),
      {
        ...ofSpace(action$),
        results: (data, succeed, { payload: { id, sectionId } }) => [succeed({ id, sectionId, data })],
      },
    ),
};
