import { merge, type Observable } from 'rxjs';
import type { ProjectStatusUpdateApiService } from '@/api/projectServices';
import type { ReportWidgetApiService } from '@/api/reportServices';
import type { ReportSection } from '@/shared/records/report';
import type { EntityId, RequestCreator, StoreAction } from '@/store/core/actions';
import { whenSpaceEnds } from '@/store/core/lifetimes';
import { type Action$, isOfType } from '@/store/core/operators';
import { askAgainWhen, whenSliceWritten } from '@/store/core/rereads';
import { reportsActions } from '../reports/actions';
import { reportWidgetsActions } from '../reportWidgets/actions';
import { statusUpdatesActions } from '../statusUpdates/actions';
import { statusUpdatesSectionFetch } from '../statusUpdates/statusUpdatesSectionFetch';
import { reportSectionsActions } from './actions';

const { fetchSectionWidgets, fetchStatusUpdates, stateLoaded, stateLoading } = reportSectionsActions;

/** Its first value tells whether the section is there. */
type SectionLoaded = (sectionId: EntityId) => Observable<boolean>;
type Start = StoreAction<{ sectionId: EntityId; reportId: EntityId }>;

const toSection = (
  { payload: { sectionId: id, reportId } }: Start,
  type: ReportSection['type'],
  records: readonly { id: EntityId }[],
) => ({ id, reportId, type, entityIds: records.map((record) => record.id) });

/** When what a section lists has changed, or the section itself may be gone. */
const whenChanged = (action$: Action$, request: RequestCreator) =>
  merge(
    whenSliceWritten(action$, request),
    action$.pipe(
      isOfType([reportsActions.deleteSection.success, reportsActions.refreshFromTemplate.success]),
    ),
  );

export const reportSectionsEpics = {
  fetchSectionWidgets: (action$: Action$, widgetApi: ReportWidgetApiService, sectionLoaded: SectionLoaded) =>
    action$.pipe(
      isOfType(fetchSectionWidgets),
      statusUpdatesSectionFetch({
        sectionLoaded,
        fetch: (sectionId) =>
          askAgainWhen(whenChanged(action$, reportWidgetsActions.createItem), () =>
            widgetApi.getWidgets(sectionId),
          ),
        toSuccessActions: (start: Start, widgets) => [
          reportWidgetsActions.upsertMany(widgets),
          fetchSectionWidgets.success(toSection(start, 'reportDashboard', widgets), start),
        ],
        toFailAction: (start, error) => fetchSectionWidgets.fail(error, start),
        stateLoading,
        stateLoaded,
        until: whenSpaceEnds(action$),
      }),
    ),

  fetchStatusUpdates: (
    action$: Action$,
    updateApi: ProjectStatusUpdateApiService,
    sectionLoaded: SectionLoaded,
  ) =>
    action$.pipe(
      isOfType(fetchStatusUpdates),
      statusUpdatesSectionFetch({
        sectionLoaded,
        fetch: (sectionId) =>
          askAgainWhen(whenChanged(action$, statusUpdatesActions.createStatusUpdate), () =>
            updateApi.getAll(sectionId),
          ),
        toSuccessActions: (start: Start, updates) => [
          statusUpdatesActions.upsertMany(updates),
          fetchStatusUpdates.success(toSection(start, 'updates', updates), start),
        ],
        toFailAction: (start, error) => fetchStatusUpdates.fail(error, start),
        stateLoading,
        stateLoaded,
        until: whenSpaceEnds(action$),
      }),
    ),
};
