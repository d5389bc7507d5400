import { filter, map, merge, mergeMap, type Observable, withLatestFrom } from 'rxjs';
import { ApiError } from '@/api/http/ApiError';
import type { RejectionReasonApiService } from '@/api/rejectionReasonServices';
import { isId } from '@/shared/utils/isId';
import { whenNotAwaited, withCurrentId } from '@/store/core/lifetimes';
import type { Action$ } from '@/store/core/operators';
import { readEach, writeAwaited } from '@/store/core/requests';
import { rejectionReasonsActions } from './actions';
import { currentMutation, isAwaitedRead, type RejectionReasonsState, SPACE_MISMATCH } from './reducer';

const { createItem, deleteItem, fetchActiveOrgSpaceItems, fetchActiveSpaceItems, fetchSpaceItems } =
  rejectionReasonsActions;

type Id$ = Observable<string | undefined>;
type State$ = Observable<RejectionReasonsState>;

const CREATED_MISMATCH = 'Created rejection reason does not match the destination space.';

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
          // Under an id, no rule of `mendShape` knows a list: it may come as an object that numbers its items.
          const reasons = Object.hasOwn(reasonsBySpace, spaceId)
            ? Object.values(reasonsBySpace[spaceId])
            : undefined;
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
    writeAwaited(
      action$,
      createItem,
      state$,
      currentMutation,
      ({ payload: { spaceId, item } }) => reasonApi.create(spaceId, item),
      (reason, succeed, { payload: { spaceId } }) => {
        if (reason.spaceId !== spaceId) throw new ApiError(new Error(CREATED_MISMATCH));
        return [succeed(reason)];
      },
    ),

  deleteItem: (action$: Action$, state$: State$, reasonApi: RejectionReasonApiService) =>
    writeAwaited(
      action$,
      deleteItem,
      state$,
      currentMutation,
      ({ payload: { spaceId, id } }) => reasonApi.delete(spaceId, id),
      (_answer, succeed, { payload: { id } }) => [succeed(id)],
    ),
};
