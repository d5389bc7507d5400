import { filter, map, merge, mergeMap, type Observable, withLatestFrom } from 'rxjs';
import { ApiError } from '@/api/http/ApiError';
import type { RejectionReasonApiService } from '@/api/rejectionReasonServices';
import { isId } from '@/shared/utils/isId';
import type { ActionOf, RequestCreator } from '@/store/core/actions';
import { type Action$, isOfType } from '@/store/core/operators';
import { readEach, whenNotAwaited, withCurrentId, write } from '@/store/core/requests';
import { rejectionReasonsActions } from './actions';
import { currentMutation, isAwaitedRead, type RejectionReasonsState, SPACE_MISMATCH } from './reducer';

const { createItem, deleteItem, fetchActiveOrgSpaceItems, fetchActiveSpaceItems, fetchSpaceItems } =
  rejectionReasonsActions;

type Id$ = Observable<string | undefined>;
type State$ = Observable<RejectionReasonsState>;

const CREATED_MISMATCH = 'Created rejection reason does not match the destination space.';

const awaited = <R extends RequestCreator>(action$: Action$, request: R, state$: State$) =>
  action$.pipe(
    isOfType(request),
    withLatestFrom(state$),
    filter(([action, state]) => currentMutation(state, action)),
    map(([action]) => action as ActionOf<R>),
  );

export const rejectionReasonsEpics = {
  fetchActiveSpaceItems: (action$: Action$, organizationId$: Id$, spaceId$: Id$) =>
    withCurrentId(action$, fetchActiveSpaceItems, organizationId$).pipe(
      withLatestFrom(spaceId$),
      mergeMap(([[, organizationId], spaceId]) =>
        spaceId ? [fetchSpaceItems({ organizationId, spaceId })] : [],
      ),
    ),

  fetchActiveOrgSpaceItems: (action$: Action$, organizationId$: Id$) =>
    withCurrentId(action$, fetchActiveOrgSpaceItems, organizationId$).pipe(
      filter(([{ payload: spaceId }]) => isId(spaceId)),
      map(([{ payload: spaceId }, organizationId]) => fetchSpaceItems({ organizationId, spaceId })),
    ),

  fetchSpaceItems: (action$: Action$, state$: State$, reasonApi: RejectionReasonApiService) => {
    const restart$ = action$.pipe(
      withLatestFrom(state$),
      mergeMap(([action, { organizationId, spaces = {} }]) =>
        Object.values(spaces).flatMap(({ restart }) =>
          organizationId && restart?.action === action
            ? [fetchSpaceItems({ organizationId, spaceId: restart.spaceId }, { restart })]
            : [],
        ),
      ),
    );
    const readSpace = (organizationId: string, spaceId: string) =>
      reasonApi.getOrgReasons(organizationId, [spaceId]).pipe(
        map((reasonsBySpace) => {
          const reasons = Object.hasOwn(reasonsBySpace, spaceId) ? reasonsBySpace[spaceId] : undefined;
          if (!reasons || reasons.some((reason) => reason.spaceId !== spaceId)) {
            throw new ApiError(new Error(SPACE_MISMATCH));
          }
          return reasons;
        }),
      );
    return merge(
      restart$,
      readEach(
        action$,
        fetchSpaceItems,
        ({ payload: { organizationId, spaceId } }) => readSpace(organizationId, spaceId),
        { until: whenNotAwaited(state$, isAwaitedRead) },
      ),
    );
  },

  createItem: (action$: Action$, state$: State$, reasonApi: RejectionReasonApiService) =>
    awaited(action$, createItem, state$).pipe(
      mergeMap(
        write(createItem, ({ payload: { spaceId, item } }) => reasonApi.create(spaceId, item), {
          until: whenNotAwaited(state$, currentMutation),
          results: (reason, succeed, { payload: { spaceId } }) => {
            if (reason.spaceId !== spaceId) throw new ApiError(new Error(CREATED_MISMATCH));
            return [succeed(reason)];
          },
        }),
      ),
    ),

  deleteItem: (action$: Action$, state$: State$, reasonApi: RejectionReasonApiService) =>
    awaited(action$, deleteItem, state$).pipe(
      mergeMap(
        write(deleteItem, ({ payload: { spaceId, id } }) => reasonApi.delete(spaceId, id), {
          until: whenNotAwaited(state$, currentMutation),
          results: (_answer, succeed, { payload: { id } }) => [succeed(id)],
        }),
      ),
    ),
};
