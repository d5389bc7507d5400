/*
 * Keeps the approval workflows of one organization, together with the requests that are still
 * awaited for them. A start action is stored in the state, and its answer counts only while that
 * same action object is still there; replacing or removing it makes a late answer harmless.
 * Answers are also checked against the organization, and a denied one drops what it was about.
 * Changing the organization or ending the workspace empties everything. The outermost layer,
 * `withRestart`, lets a first directory read start again when a change interrupted it.
 */
import { ApiError, isDeniedApiError } from '@/api/http/ApiError';
import type { ApprovalWorkflow } from '@/shared/records/approvalWorkflow';
import type { StoreAction } from '@/store/core/actions';
import { organizationEntityActions, workspaceEndActions } from '@/store/core/contextActions';
import { type DirectoryRestart, startDirectory, withRestart } from '@/store/core/directoryRestart';
import { type EntityAdapter, type EntityState, entityOf } from '@/store/core/entityAdapter';
import { type ListedDirectory, listedDirectory } from '@/store/core/listedDirectory';
import { ownedDirectory } from '@/store/core/ownedDirectory';
import { createEntityReducer } from '@/store/core/reducers';
import { approvalWorkflowsActions } from './actions';

export type ApprovalWorkflowsState = ListedDirectory<ApprovalWorkflow> & {
  /**
   * Present in the state for `withRestart` and `readDirectory`; `reset` clears it with the rest.
   */
  collectionRestart?: DirectoryRestart;
  /** The change or deletion of each workflow that runs, by `mutationKey`. */
  mutations: Record<string, StoreAction>;
  /**
   * The creations that run, as the start actions themselves. They have no id that could serve as a
   * key.
   */
  createRequests: StoreAction[];
  /** How often each workflow was dropped. */
  entityRevisions: Record<string, number>;
  /** Raised whenever everything is dropped. */
  sessionRevision: number;
};

const { end, endItem, isAwaited, isItemAwaited, startItem } = ownedDirectory;

const { createItem, deleteItem, fetchItem, fetchItems, removeAll, setAll, updateItem } =
  approvalWorkflowsActions;

export const DIRECTORY_MISMATCH = 'Approval workflow directory does not match the requested organization.';
const WORKFLOW_MISMATCH = 'Approval workflow response does not match the requested context.';

/**
 * The kind is part of the key, so an update and a deletion of `a` run side by side as `update:a`
 * and `delete:a`, while a second update of `a` takes the place of the first.
 */
const mutationKey = ({ type, payload }: StoreAction) =>
  type === updateItem.type ? `update:${payload.id}` : `delete:${payload}`;

/**
 * Returns a copy, as the state must not be changed in place; keys that the record lacks are
 * ignored.
 */
const without = <T>(record: Record<string, T>, keys: readonly string[]) => {
  const dropped = new Set(keys);
  return Object.fromEntries(Object.entries(record).filter(([key]) => !dropped.has(key)));
};

/** Whether the slice still waits for this change or deletion: a newer one, or the end of the workflow, ends it. */
export const isAwaitedMutation = ({ mutations }: ApprovalWorkflowsState, start: StoreAction) =>
  entityOf(mutations, mutationKey(start)) === start;

/**
 * Compares by identity, so two creations with equal payloads remain two requests.
 */
export const isAwaitedCreation = ({ createRequests }: ApprovalWorkflowsState, start: StoreAction) =>
  createRequests.includes(start);

export const createApprovalWorkflowsReducer = (
  emptyState: EntityState<ApprovalWorkflow>,
  adapter: EntityAdapter<ApprovalWorkflow>,
) => {
  // `directoryIds` lists what belongs to the organization's directory, while `ids` also covers
  // workflows that were read singly; it gets its own copy of the array.
  const initialState: ApprovalWorkflowsState = {
    ...emptyState,
    directoryIds: [...emptyState.ids],
    requests: {},
    mutations: {},
    createRequests: [],
    entityRevisions: {},
    sessionRevision: 0,
  };

  const directory = listedDirectory<ApprovalWorkflow, ApprovalWorkflowsState>(adapter);

  // Goes back to the empty state but counts `sessionRevision` on, say from 3 to 4. Were it set
  // back to 0, a comparison of before and after could miss that everything was dropped.
  const reset = ({ sessionRevision }: ApprovalWorkflowsState, organizationId?: string) => ({
    ...initialState,
    organizationId,
    sessionRevision: sessionRevision + 1,
  });

  // With `{ a: 1 }` and the ids `a` and `b` the result is `{ a: 2, b: 1 }`. An id given twice is
  // still raised by one, because both entries start from the old count.
  const invalidateEntities = ({ entityRevisions }: ApprovalWorkflowsState, ids: readonly string[]) => ({
    ...entityRevisions,
    ...Object.fromEntries(ids.map((id) => [id, (entityOf(entityRevisions, id) ?? 0) + 1])),
  });

  // Forgets workflows along with their changes and deletions, so a late answer cannot bring one
  // back. The running directory read ends too, as its list may still contain them.
  const drop = (state: ApprovalWorkflowsState, ids: readonly string[]): ApprovalWorkflowsState => ({
    ...directory.drop(end(state), ids),
    mutations: without(
      state.mutations,
      ids.flatMap((id) => [`update:${id}`, `delete:${id}`]),
    ),
    entityRevisions: invalidateEntities(state, ids),
  });

  // Unlike a workflow read by its id, a created or changed one is also entered in the directory
  // list.
  const acceptMutation = (state: ApprovalWorkflowsState, workflow: ApprovalWorkflow) =>
    adapter.upsertOne(workflow, directory.list(state, workflow.id));

  const finishMutation = (state: ApprovalWorkflowsState, start: StoreAction): ApprovalWorkflowsState => ({
    ...state,
    mutations: without(state.mutations, [mutationKey(start)]),
  });

  const completeCreate = (state: ApprovalWorkflowsState, start: StoreAction): ApprovalWorkflowsState => ({
    ...state,
    createRequests: state.createRequests.filter((other) => other !== start),
  });

  // A failure such as 500 only ends the read and leaves the held list in place. A denied one, such
  // as 403, empties the slice but keeps the organization and the error.
  const failDirectory = (state: ApprovalWorkflowsState, error: ApiError): ApprovalWorkflowsState => {
    const failed = end(state, error);
    if (!isDeniedApiError(error)) return failed;
    return { ...reset(state, state.organizationId), collectionError: error };
  };

  // A denied read drops the workflow first and records the error afterwards, so the error outlives
  // the drop and can be found under the requested id.
  const failRead = (state: ApprovalWorkflowsState, action: StoreAction<string>, error: ApiError) =>
    endItem(isDeniedApiError(error) ? drop(state, [action.payload]) : state, action, error);

  const reduceChanges = directory.handleChanges(
    createEntityReducer(initialState, adapter, approvalWorkflowsActions),
    approvalWorkflowsActions,
    drop,
  );

  const reduce = reduceChanges
    .handleAction(fetchItems, (state, action) =>
      startDirectory(state, action, {
        refetch: action.meta?.refetch,
        restart: action.meta?.collectionRestart,
      }),
    )
    .handleAction(fetchItems.success, (state, { payload: workflows, meta }) => {
      // The meta is the start action; an answer to a read that was replaced or ended leaves the
      // state alone.
      if (!isAwaited(state, meta)) return state;
      // One workflow of another organization refuses the whole list, and the held one stays. An
      // empty list passes and replaces what was held.
      if (workflows.some(({ organizationId }) => organizationId !== state.organizationId)) {
        return failDirectory(state, new ApiError(new Error(DIRECTORY_MISMATCH)));
      }
      // `drop` is handed over so that workflows missing from the new list also lose their running
      // changes and get a raised revision.
      return directory.replace(state, workflows, drop);
    })
    .handleAction(fetchItems.fail, (state, { payload: error, meta }) =>
      isAwaited(state, meta) ? failDirectory(state, error) : state,
    )
    .handleAction(fetchItem, (state, action) => {
      const { payload: id, meta } = action;
      const isHeld = entityOf(state.entities, id) && !meta?.refetch;
      // Nothing starts without an organization, while the same id is being read, or for a held
      // workflow. `refetch` lifts only the last of these.
      if (!state.organizationId || entityOf(state.requests, id)?.loading || isHeld) return state;
      return startItem(state, action);
    })
    .handleAnswer(fetchItem.success, (state, { payload: workflow, meta }) => {
      if (!isItemAwaited(state, meta)) return state;
      const isForeign = state.organizationId && workflow.organizationId !== state.organizationId;
      if (workflow.id !== meta.payload || isForeign) {
        return failRead(state, meta, new ApiError(new Error(WORKFLOW_MISMATCH)));
      }
      // Stores the workflow without listing it: it is found by its id but does not appear in
      // `directoryIds`.
      return adapter.upsertOne(workflow, endItem(state, meta));
    })
    .handleAnswer(fetchItem.fail, (state, { payload: error, meta }) =>
      isItemAwaited(state, meta) ? failRead(state, meta, error) : state,
    )
    .handleAction(createItem, (state, action) => ({
      ...state,
      createRequests: [...state.createRequests, action],
    }))
    .handleAction(createItem.success, (state, { payload: workflow, meta }) => {
      if (!isAwaitedCreation(state, meta)) return state;
      const next = completeCreate(state, meta);
      const isExpected =
        workflow.spaceId === meta.payload.spaceId && workflow.organizationId === state.organizationId;
      // The request is finished either way, but a workflow of another space or organization than
      // expected is not stored.
      return isExpected ? acceptMutation(next, workflow) : next;
    })
    .handleAction(createItem.fail, (state, { meta }) =>
      isAwaitedCreation(state, meta) ? completeCreate(state, meta) : state,
    )
    .handleAction([updateItem, deleteItem], (state, action: StoreAction) => ({
      ...state,
      mutations: { ...state.mutations, [mutationKey(action)]: action },
    }))
    .handleAnswer(updateItem.success, (state, { payload: workflow, meta }) => {
      const isExpected = workflow.id === meta.payload.id && workflow.organizationId === state.organizationId;
      if (!isAwaitedMutation(state, meta) || !isExpected) return state;
      return acceptMutation(finishMutation(state, meta), workflow);
    })
    .handleAnswer(deleteItem.success, (state, { payload: id, meta }) =>
      isAwaitedMutation(state, meta) ? drop(state, [id]) : state,
    )
    .handleAnswer([updateItem.fail, deleteItem.fail], (state, { payload: error, meta }) => {
      if (!isAwaitedMutation(state, meta)) return state;
      // A deletion has the id itself as its payload, an update has it inside an object.
      const id = typeof meta.payload === 'string' ? meta.payload : meta.payload.id;
      const next = finishMutation(state, meta);
      // A denied change means the workflow is no longer available here, so it goes; after any
      // other error it stays as it was.
      return isDeniedApiError(error) ? drop(next, [id]) : next;
    })
    .handleAction(setAll, (state, action) => {
      const listed = new Set(action.payload.map(({ id }) => id));
      // Workflows absent from the new list count as dropped. With a, b and c held and only c
      // given, the revisions of a and b are raised.
      const gone = state.ids.filter((id) => !listed.has(id));
      const entityRevisions = invalidateEntities(state, gone);
      // `reduceChanges` puts the list in place, then all changes and creations are given up, so
      // their answers no longer alter the new list.
      return { ...reduceChanges(state, action), entityRevisions, mutations: {}, createRequests: [] };
    })
    .handleAction(organizationEntityActions.setCurrentItemId, (state, { payload: { id } }) =>
      id === state.organizationId ? state : reset(state, id),
    )
    .handleAction([...workspaceEndActions, removeAll], (state) => reset(state));

  // A restart is allowed only for a first list: not loaded before or after, without an error, and
  // within the same session. A change made after loading therefore ends a running refetch without
  // repeating it, and a reset does not revive the read of the former organization.
  return withRestart<ApprovalWorkflowsState>(
    reduce,
    (before, after) =>
      !before.loaded &&
      !after.loaded &&
      !after.collectionError &&
      before.sessionRevision === after.sessionRevision,
  );
};
