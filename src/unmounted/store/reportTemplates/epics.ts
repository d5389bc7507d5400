import { concat, filter, map, merge, mergeMap, type Observable, of, takeUntil, withLatestFrom } from 'rxjs';
import type { ReportTemplateApiService } from '@/api/reportServices';
import type { EntityId } from '@/store/core/actions';
import { organizationEntityActions, workspaceEndActions } from '@/store/core/contextActions';
import { withCurrentId } from '@/store/core/lifetimes';
import { type Action$, isOfType } from '@/store/core/operators';
import { read } from '@/store/core/requests';
import { reportTemplatesActions } from './actions';
import { type ReportTemplatesState, revisionOf } from './reducer';

const { fetchActiveOrgItems, fetchItems, removeAll, requestStarted } = reportTemplatesActions;

export const reportTemplatesEpics = {
  fetchActiveOrgItems: (action$: Action$, organizationId$: Observable<EntityId | undefined>) =>
    withCurrentId(action$, fetchActiveOrgItems, organizationId$).pipe(
      map(([, organizationId]) => fetchItems(organizationId)),
    ),

  fetchItems: (
    action$: Action$,
    state$: Observable<ReportTemplatesState>,
    templateApi: ReportTemplateApiService,
  ) =>
    action$.pipe(
      isOfType(fetchItems),
      withLatestFrom(state$),
      filter(([{ payload, meta }, { organizationId, loaded, loading }]) => {
        const isOwn = !organizationId || organizationId === payload;
        return isOwn && (!!meta?.refetch || (!loaded && !loading));
      }),
      mergeMap(([action, state]) => {
        const revision = revisionOf(state);
        const ended$ = merge(
          action$.pipe(
            isOfType(organizationEntityActions.setCurrentItemId),
            filter(({ payload: { id } }) => id !== action.payload),
          ),
          action$.pipe(isOfType([...workspaceEndActions, removeAll])),
          action$.pipe(
            isOfType(requestStarted),
            filter(({ payload }) => payload.action !== action),
          ),
        );
        const answer$ = read(action$, fetchItems, ({ payload }) => templateApi.getReportTemplates(payload))(
          action,
        );
        return concat(
          of(requestStarted({ action, revision })),
          answer$.pipe(
            withLatestFrom(state$),
            filter(
              ([{ type }, latest]) =>
                type === fetchItems.fail.type ||
                (latest.request === action && revisionOf(latest) === revision),
            ),
            map(([answer]) => answer),
          ),
        ).pipe(takeUntil(ended$));
      }),
    ),
};
