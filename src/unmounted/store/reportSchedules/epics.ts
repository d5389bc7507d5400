import { filter, map, mergeMap, type Observable, take, withLatestFrom } from 'rxjs';
import type { ReportDeliveryTaskApiService } from '@/api/reportServices';
import type { EntityId } from '@/store/core/actions';
import { whenSpaceEnds, withCurrentId } from '@/store/core/lifetimes';
import { type Action$, isOfType } from '@/store/core/operators';
import { changesRecord, read, writeEach } from '@/store/core/requests';
import { succeedWithCreator } from '@/store/workspace/createdBys/creators';
import { reportSchedulesActions } from './actions';
import { reportSchedulesUtils } from './reportSchedulesUtils';

const { createItem, deleteItem, fetchActiveReportItems, fetchItems, reportItemsLoaded, updateItem } =
  reportSchedulesActions;

type CurrentId$ = Observable<EntityId | undefined>;
type TaskApi = ReportDeliveryTaskApiService;

export const reportSchedulesEpics = {
  fetchActiveReportItems: (action$: Action$, spaceId$: CurrentId$, reportId$: CurrentId$) =>
    withCurrentId(action$, fetchActiveReportItems, reportId$).pipe(
      withLatestFrom(spaceId$),
      filter(([, spaceId]) => !!spaceId),
      map(([[, reportId], spaceId]) => fetchItems({ spaceId, reportId })),
    ),

  fetchItems: (
    action$: Action$,
    isLoaded$: (reportId: EntityId) => Observable<boolean>,
    taskApi: TaskApi,
  ) => {
    const answer = read(
      action$,
      fetchItems,
      ({ payload: { spaceId, reportId } }) => taskApi.getReportDeliveryTasks(spaceId as EntityId, reportId),
      {
        until: whenSpaceEnds(action$),
        results: (schedules, succeed, { payload: { reportId } }) => {
          const { createdBysAction, entities } = reportSchedulesUtils.normalizeReportSchedulesList(schedules);
          return [createdBysAction, succeed(entities), reportItemsLoaded(reportId)];
        },
      },
    );
    return action$.pipe(
      isOfType(fetchItems),
      mergeMap((action) =>
        isLoaded$(action.payload.reportId).pipe(
          take(1),
          filter((isLoaded) => !isLoaded),
          mergeMap(() => answer(action)),
        ),
      ),
    );
  },

  createItem: (action$: Action$, taskApi: TaskApi) =>
    writeEach(
      action$,
      createItem,
      ({ payload: { spaceId, item } }) => taskApi.createReportDeliveryTask(spaceId, item),
      { until: whenSpaceEnds(action$), results: succeedWithCreator },
    ),

  updateItem: (action$: Action$, taskApi: TaskApi) =>
    writeEach(
      action$,
      updateItem,
      ({ payload: { id, item } }) => taskApi.updateReportDeliveryTask(id, item).pipe(changesRecord(id)),
      { until: whenSpaceEnds(action$), results: succeedWithCreator },
    ),

  deleteItem: (action$: Action$, taskApi: TaskApi) =>
    writeEach(action$, deleteItem, ({ payload: id }) => taskApi.deleteReportDeliveryTask(id), {
      until: whenSpaceEnds(action$),
      results: (_answer, succeed, { payload: id }) => [succeed(id)],
    }),
};
