/*
 * Turns the workflow actions into calls of the API service and their answers into success and fail
 * actions. The triggers and changes of the current organization or space lead to `fetchItems`,
 * which reads the directory of the whole organization. The reducer decides what is awaited: apart
 * from the triggers, the epics watch its state, so a request that the state has given up is not
 * followed further.
 */
import { map, type Observable } from 'rxjs';
import type { MessageApprovalWorkflowApiService } from '@/api/approvalWorkflowServices';
import type { StoreAction } from '@/store/core/actions';
import { organizationEntityActions, spaceEntityActions } from '@/store/core/contextActions';
import { readDirectory } from '@/store/core/directoryRestart';
import { whenNotAwaited, withCurrentId } from '@/store/core/lifetimes';
import type { Action$ } from '@/store/core/operators';
import { ownedDirectory } from '@/store/core/ownedDirectory';
import { changesRecord, readEach, writeAwaited } from '@/store/core/requests';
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

/** Without an organization there is nothing to change. */
const ofOrganization =
  (isAwaited: (state: ApprovalWorkflowsState, action: StoreAction) => boolean) =>
  (state: ApprovalWorkflowsState, action: StoreAction) =>
    Boolean(state.organizationId) && isAwaited(state, action);

export const approvalWorkflowsEpics = {
  // Each of the four triggers ends in the same read, as the directory is held by organization.
  // Repeated triggers cost nothing once it is loaded, since the reducer and `readDirectory` work
  // from the held state.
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

  fetchItems: (action$: Action$, state$: State$, workflowApi: WorkflowApi) =>
    readDirectory(action$, state$, fetchItems, {
      list: (organizationId) => workflowApi.getOrgWorkflows(organizationId),
      // A restart is an ordinary `fetchItems` that carries its `collectionRestart` as meta, by
      // which the reducer knows it from a read that someone asked for.
      restart: (collectionRestart) => fetchItems(collectionRestart.organizationId, { collectionRestart }),
      mismatch: DIRECTORY_MISMATCH,
    }),

  // Workflows are read independently of each other; a read lasts until its own start is no longer
  // the awaited one, for example after the organization changed.
  fetchItem: (action$: Action$, state$: State$, workflowApi: WorkflowApi) =>
    readEach(action$, fetchItem, ({ payload: id }) => workflowApi.getById(id), {
      until: whenNotAwaited(state$, ownedDirectory.isItemAwaited),
    }),

  // Creations are matched by the start action itself, since there is no id yet, so several can run
  // at once.
  createItem: (action$: Action$, state$: State$, workflowApi: WorkflowApi) =>
    writeAwaited(
      action$,
      createItem,
      state$,
      ofOrganization(isAwaitedCreation),
      ({ payload: { spaceId, item } }) => workflowApi.create(spaceId, item),
    ),

  // `changesRecord` gets the id to expect and a way to read the workflow by it, so that the
  // success can carry a workflow whatever the update call answers.
  updateItem: (action$: Action$, state$: State$, workflowApi: WorkflowApi) =>
    writeAwaited(
      action$,
      updateItem,
      state$,
      ofOrganization(isAwaitedMutation),
      ({ payload: { id, item } }) =>
        workflowApi.update(id, item).pipe(changesRecord(id, () => workflowApi.getById(id))),
    ),

  // The service's answer is left aside and the success carries the id from the request, because
  // the reducer drops the workflow by that id.
  deleteItem: (action$: Action$, state$: State$, workflowApi: WorkflowApi) =>
    writeAwaited(
      action$,
      deleteItem,
      state$,
      ofOrganization(isAwaitedMutation),
      ({ payload: id }) => workflowApi.delete(id),
      (_answer, succeed, { payload: id }) => [succeed(id)],
    ),
};
