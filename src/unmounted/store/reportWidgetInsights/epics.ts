import {
  catchError,
  concat,
  defer,
  filter,
  forkJoin,
  map,
  merge,
  mergeMap,
  type Observable,
  of,
  switchMap,
  take,
  takeUntil,
} from 'rxjs';
import { toApiError } from '@/api/http/ApiError';
import type { ReportInsightsApiService } from '@/api/reportServices';
import type { ReportWidget } from '@/shared/records/report';
import type { EntityId, StoreAction } from '@/store/core/actions';
import { whenSpaceEnds } from '@/store/core/lifetimes';
import { type Action$, filterAsync, isOfType } from '@/store/core/operators';
import { type DateRange, dateRangeToTimezoneUnixRangeWithTime } from '@/unmounted/shared/utils/dateRanges';
import { EntityProgress } from '@/unmounted/shared/utils/EntityProgress';
import { reportsActions } from '../reports/actions';
import { type InsightsRequest, type ReportWidgetInsight, reportWidgetInsightsActions } from './actions';

const { fetchItem, fetchItemFail, fetchItemStarted, fetchItemSuccess } = reportWidgetInsightsActions;

const { IN_PROGRESS, SUCCESS } = EntityProgress;

/** What is drawn beside the figures of the period before. */
const COMPARING = ['number', 'summarytable', 'twodimensionaltable', 'table'];

type WidgetsOf = (id: EntityId) => Observable<ReportWidget[]>;

const compares = (widget: (ReportWidget & { visualization?: string }) | undefined) =>
  COMPARING.includes(widget?.visualization ?? '');

/** All of these widgets once more: what they show has changed. */
const refetchAll = (
  widgets$: Observable<ReportWidget[]>,
  wish: Pick<InsightsRequest, 'range' | 'timezone'>,
) =>
  widgets$.pipe(
    take(1),
    mergeMap((widgets) => widgets.map(({ id }) => fetchItem({ ...wish, id, invalidate: true }))),
  );

export const reportWidgetInsightsEpics = {
  reportPatchSuccess: (action$: Action$, widgetsOfReport: WidgetsOf) =>
    action$.pipe(
      isOfType(reportsActions.patchItem.success),
      filter(({ meta }) => !!meta.payload.fetchWidgetInsights),
      switchMap(({ payload: { id }, meta: { payload } }) =>
        refetchAll(widgetsOfReport(id), { range: payload.range, timezone: payload.timezone }),
      ),
    ),

  updateSectionFiltersSuccess: (action$: Action$, widgetsOfSection: WidgetsOf) =>
    action$.pipe(
      isOfType([reportsActions.updateSectionFilters.success, reportsActions.updateSection.success]),
      switchMap(({ payload: { sectionId, range, timezone } }) =>
        refetchAll(widgetsOfSection(sectionId), { range, timezone }),
      ),
    ),

  fetchItem: (
    action$: Action$,
    insight$: (id: EntityId) => Observable<ReportWidgetInsight | undefined>,
    widget$: (id: EntityId) => Observable<ReportWidget | undefined>,
    insightsApi: ReportInsightsApiService,
  ) => {
    const fetch = (action: StoreAction<InsightsRequest>, range: NonNullable<InsightsRequest['range']>) => {
      const { id, timezone } = action.payload;
      const ask = (period: DateRange) =>
        insightsApi.widgetInsights(id, {
          ...dateRangeToTimezoneUnixRangeWithTime(period, timezone),
          timezone,
          metadata: true,
        });
      const answer$ = defer(() => widget$(id).pipe(take(1))).pipe(
        switchMap((widget) => {
          const { current, previous } = range;
          return forkJoin({
            current: ask(current),
            previous: previous && compares(widget) ? ask(previous) : of(undefined),
          });
        }),
        map((data) => fetchItemSuccess({ id, data }, action)),
        catchError((reason: unknown) => of(fetchItemFail({ id, error: toApiError(reason) }, action))),
      );
      const replaced$ = action$.pipe(
        isOfType(fetchItem),
        // A wish without a period asks for nothing, and must not end what runs.
        filter((other) => other !== action && other.payload.id === id),
        filter(({ payload }) => !!payload.invalidate && !!payload.range?.current),
      );
      return concat(of(fetchItemStarted({ id }, action)), answer$).pipe(
        takeUntil(merge(whenSpaceEnds(action$), replaced$)),
      );
    };
    return action$.pipe(
      isOfType(fetchItem),
      filterAsync(({ payload: { id, invalidate } }) =>
        invalidate
          ? of(true)
          : insight$(id).pipe(
              take(1),
              map((insight) => insight?.status !== IN_PROGRESS && insight?.status !== SUCCESS),
            ),
      ),
      mergeMap((action) => {
        const { range } = action.payload;
        // A section can change before any period was chosen.
        return range?.current ? fetch(action, range) : [];
      }),
    );
  },
};
