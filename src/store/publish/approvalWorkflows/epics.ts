import { filter, map, merge, mergeMap, type Observable, withLatestFrom } from 'rxjs';
import type { MessageApprovalWorkflowApiService } from '@/api/approvalWorkflowServices';
import { ApiError } from '@/api/http/ApiError';
import type { ActionOf, RequestCreator, StoreAction } from '@/store/core/actions';
import { organizationEntityActions, spaceEntityActions } from '@/store/core/contextActions';
import { type Action$, isOfType } from '@/store/core/operators';
import { ownedDirectory } from '@/store/core/ownedDirectory';
import { readEach, whenNotAwaited, withCurrentId, write } from '@/store/core/requests';
import { approvalWorkflowsActions } from './actions';
import {
  type ApprovalWorkflowsState,
  DIRECTORY_MISMATCH,
  isAwaitedCreation,
  isAwaitedMutation,
} from './reducer';

const {
  createItem,
  deleteItem,
  fetchActiveOrgItems,
  fetchActiveSpaceItems,
  fetchItem,
  fetchItems,
  updateItem,
} = approvalWorkflowsActions;

type State$ = Observable<ApprovalWorkflowsState>;
type WorkflowApi = MessageApprovalWorkflowApiService;

const mutationEnded = (state$: State$) => whenNotAwaited(state$, isAwaitedMutation);

/** The changes that the slice waits for. Without an organization there is nothing to change. */
const awaited = <R extends RequestCreator>(
  action$: Action$,
  request: R,
  state$: State$,
  isAwaited: (state: ApprovalWorkflowsState, action: StoreAction) => boolean,
): Observable<ActionOf<R>> =>
  action$.pipe(
    isOfType(request),
    withLatestFrom(state$),
    filter(([action, state]) => Boolean(state.organizationId) && isAwaited(state, action)),
    map(([action]) => action),
  );

export const approvalWorkflowsEpics = {
  fetchActiveSpaceItems: (action$: Action$, organizationId$: Observable<string | undefined>) =>
    withCurrentId(
      action$,
      [
        fetchActiveSpaceItems,
        fetchActiveOrgItems,
        organizationEntityActions.setCurrentItemId,
        spaceEntityActions.setCurrentItemId,
      ],
      organizationId$,
    ).pipe(map(([, organizationId]) => fetchItems(organizationId))),

  fetchItems: (action$: Action$, state$: State$, workflowApi: WorkflowApi) => {
    const restart$ = action$.pipe(
      withLatestFrom(state$),
      mergeMap(([action, { collectionRestart }]) =>
        collectionRestart?.action === action
          ? [fetchItems(collectionRestart.organizationId, { collectionRestart })]
          : [],
      ),
    );
    const readDirectory = (requestedId: string) =>
      workflowApi.getOrgWorkflows(requestedId).pipe(
        map((workflows) => {
          const isForeign = workflows.some(({ organizationId }) => organizationId !== requestedId);
          if (isForeign) throw new ApiError(new Error(DIRECTORY_MISMATCH));
          return workflows;
        }),
      );
    return merge(
      restart$,
      readEach(action$, fetchItems, ({ payload: organizationId }) => readDirectory(organizationId), {
        until: whenNotAwaited(state$, ownedDirectory.isAwaited),
      }),
    );
  },

  fetchItem: (action$: Action$, state$: State$, workflowApi: WorkflowApi) =>
    readEach(action$, fetchItem, ({ payload: id }) => workflowApi.getById(id), {
      until: whenNotAwaited(state$, ownedDirectory.isItemAwaited),
    }),

  createItem: (action$: Action$, state$: State$, workflowApi: WorkflowApi) =>
    awaited(action$, createItem, state$, isAwaitedCreation).pipe(
      mergeMap(
        write(createItem, ({ payload: { spaceId, item } }) => workflowApi.create(spaceId, item), {
          until: whenNotAwaited(state$, isAwaitedCreation),
        }),
      ),
    ),

  updateItem: (action$: Action$, state$: State$, workflowApi: WorkflowApi) =>
    awaited(action$, updateItem, state$, isAwaitedMutation).pipe(
      mergeMap(
        write(updateItem, ({ payload: { id, item } }) => workflowApi.update(id, item), {
          until: mutationEnded(state$),
        }),
      ),
    ),

  deleteItem: (action$: Action$, state$: State$, workflowApi: WorkflowApi) =>
    awaited(action$, deleteItem, state$, isAwaitedMutation).pipe(
      mergeMap(
        write(deleteItem, ({ payload: id }) => workflowApi.delete(id), {
          until: mutationEnded(state$),
          results: (_answer, succeed, { payload: id }) => [succeed(id)],
        }),
      ),
    ),
};
