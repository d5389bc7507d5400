import type { ReportWidgetApiService } from '@/api/reportServices';
import { whenSpaceEnds } from '@/store/core/lifetimes';
import type { Action$ } from '@/store/core/operators';
import { writeEach } from '@/store/core/requests';
import { reportWidgetsActions } from './actions';

const { createItem, deleteItem, duplicateItem, stateLoading } = reportWidgetsActions;

const ofSpace = (action$: Action$) => ({ until: whenSpaceEnds(action$), loading: stateLoading });

export const reportWidgetsEpics = {
  createItem: (action$: Action$, widgetApi: ReportWidgetApiService) =>
    writeEach(
      action$,
      createItem,
      ({ payload: { sectionId, item } }) => widgetApi.createWidget(sectionId, item),
      ofSpace(action$),
    ),

  duplicateItem: (action$: Action$, widgetApi: ReportWidgetApiService) =>
    writeEach(
      action$,
      duplicateItem,
      ({ payload: { widgetId, sectionId } }) => widgetApi.duplicateWidget(widgetId, sectionId),
      ofSpace(action$),
    ),

  deleteItem: (action$: Action$, widgetApi: ReportWidgetApiService) =>
    writeEach(action$, deleteItem, ({ payload: { widgetId } }) => widgetApi.deleteWidget(widgetId), {
      ...ofSpace(action$),
      results: (_answer, succeed, { payload: { widgetId, sectionId, report } }) => [
        succeed({ widgetId, sectionId, report }),
      ],
    }),
};
