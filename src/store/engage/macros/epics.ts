import { filter, map, merge, mergeMap, type Observable, withLatestFrom } from 'rxjs';
import type { MacrosApiService } from '@/api/engageServices';
import { ApiError } from '@/api/http/ApiError';
import type { Macro, StoredMacro } from '@/shared/records/macro';
import { isActionOf, type RequestCreator, type StartOf, type StoreAction } from '@/store/core/actions';
import { organizationEntityActions, workspaceEndActions } from '@/store/core/contextActions';
import { entityOf } from '@/store/core/entityAdapter';
import { isSameOrganization } from '@/store/core/keyedRequests';
import { whenNotAwaited, whenOrganizationIsCurrent } from '@/store/core/lifetimes';
import { type Action$, isOfType } from '@/store/core/operators';
import { awaitedWrite, read } from '@/store/core/requests';
import { restartWhenCut } from '@/store/core/rereads';
import { navFoldersActions } from '../navFolders/actions';
import { macrosActions } from './actions';
import { isAwaited } from './macroRequests';
import { macrosUtils } from './macrosUtils';
import type { MacrosState } from './reducer';

type State$ = Observable<MacrosState>;

const {
  bulkCreateItems,
  createItem,
  deleteItem,
  fetchActiveSpaceItems,
  fetchItem,
  fetchItems,
  fetchOrganizationItems,
  updateItem,
} = macrosActions;

const MISMATCH = 'Macro response does not match the requested entity, space, or organization.';

type OrganizationId = string | undefined;

const validMacro = (organizationId: OrganizationId, macro: Macro) =>
  isSameOrganization(organizationId, macro.organizationId);

/** Stricter: both sides say where the macro belongs. */
const hasOwnership = (organizationId: OrganizationId, macro: Macro) =>
  !!organizationId && macro.organizationId === organizationId && !!macro.spaceId;

/** An answer of another space or organization is none. */
const assertAnswers = (macros: readonly Macro[], isAskedFor: (macro: Macro) => boolean) => {
  if (!macros.every(isAskedFor)) throw new ApiError(new Error(MISMATCH));
};

const reloadFolders = (spaceId: string | undefined) =>
  spaceId ? navFoldersActions.fetchItems({ spaceId, navArea: 'macro', force: true }) : undefined;

const storeOne = (macro: Macro, succeed: (macro: StoredMacro) => StoreAction) => {
  const { createdBysAction, entity } = macrosUtils.normalizeMacroItem(macro);
  return [createdBysAction, succeed(entity)];
};

const storeMany = (macros: readonly Macro[], succeed: (macros: StoredMacro[]) => StoreAction) => {
  const { createdBysAction, entities } = macrosUtils.normalizeMacrosList(macros);
  return [createdBysAction, succeed(entities)];
};

/** Emits when the macros end that were held at the start. */
const whenMacrosEnd = (action$: Action$, { organizationId }: MacrosState) =>
  merge(
    action$.pipe(isOfType([...workspaceEndActions, macrosActions.removeAll])),
    action$.pipe(
      isOfType(organizationEntityActions.setCurrentItemId),
      filter(({ payload }) => payload.id !== organizationId),
    ),
  );

/** Sends the requests that the reducer has taken down. `results` also see the slice as it was then. */
const answers =
  <Answer, P, Response>(
    kind: 'read' | 'write',
    request: RequestCreator<Answer, P>,
    call: (macroApi: MacrosApiService, payload: P) => Observable<Response>,
    results: (
      response: Response,
      succeed: (answer: Answer) => StoreAction,
      payload: P,
      atStart: MacrosState,
    ) => readonly (StoreAction | undefined)[],
  ) =>
  (action$: Action$, state$: State$, macroApi: MacrosApiService) =>
    action$.pipe(
      isOfType(request),
      withLatestFrom(state$),
      filter(([action, state]) => isAwaited(state, action)),
      mergeMap(([action, atStart]) => {
        const ask = ({ payload }: StartOf<typeof request>) => call(macroApi, payload);
        const until = merge(whenNotAwaited(state$, isAwaited)(action), whenMacrosEnd(action$, atStart));
        const store = (response: Response, succeed: (answer: Answer) => StoreAction) =>
          results(response, succeed, action.payload, atStart);
        const answer =
          kind === 'read'
            ? read<typeof request, Response>(action$, request, ask, { until, results: store })
            : awaitedWrite<typeof request, Response>(request, () => until, ask, store);
        return answer(action);
      }),
    );

const readSpace = answers(
  'read',
  fetchItems,
  (macroApi, spaceId) => macroApi.fetchItems(spaceId),
  (macros, succeed, spaceId, { organizationId }) => {
    assertAnswers(macros, (macro) => macro.spaceId === spaceId && validMacro(organizationId, macro));
    return storeMany(macros, succeed);
  },
);

const readOrganization = answers(
  'read',
  fetchOrganizationItems,
  (macroApi, { organizationId, spaceIds }) => macroApi.getOrganizationMacros(organizationId, spaceIds),
  (macros, succeed, { organizationId, spaceIds }) => {
    const isOfSpaces = ({ spaceId = '' }: Macro) => !spaceIds?.length || spaceIds.includes(spaceId);
    assertAnswers(macros, (macro) => hasOwnership(organizationId, macro) && isOfSpaces(macro));
    return storeMany(macros, succeed);
  },
);

/** The list of the whole organization also tells those of its spaces. */
const tellsSpaces = (action: StoreAction) =>
  isActionOf(fetchOrganizationItems.success, action) && !action.meta.payload.spaceIds?.length;

export const macrosEpics = {
  fetchActiveSpaceItems: (action$: Action$, organizationId$: Observable<string | undefined>) =>
    whenOrganizationIsCurrent(action$, fetchActiveSpaceItems, organizationId$).pipe(
      map(([, organizationId]) => fetchOrganizationItems({ organizationId })),
    ),

  fetchItems: (action$: Action$, state$: State$, macroApi: MacrosApiService) =>
    merge(readSpace(action$, state$, macroApi), restartWhenCut(action$, state$, fetchItems, tellsSpaces)),

  fetchOrganizationItems: (action$: Action$, state$: State$, macroApi: MacrosApiService) =>
    merge(
      readOrganization(action$, state$, macroApi),
      restartWhenCut(action$, state$, fetchOrganizationItems),
    ),

  fetchItem: answers(
    'read',
    fetchItem,
    (macroApi, id) => macroApi.getById(id),
    (macro, succeed, id, { organizationId }) => {
      assertAnswers([macro], () => macro.id === id && hasOwnership(organizationId, macro));
      return storeOne(macro, succeed);
    },
  ),

  createItem: answers(
    'write',
    createItem,
    (macroApi, { spaceId, item }) => macroApi.create(spaceId, item),
    (macro, succeed, { spaceId }, { organizationId }) => {
      assertAnswers([macro], () => macro.spaceId === spaceId && validMacro(organizationId, macro));
      return [...storeOne(macro, succeed), reloadFolders(spaceId)];
    },
  ),

  updateItem: answers(
    'write',
    updateItem,
    (macroApi, { id, item }) => macroApi.update(id, item),
    (macro, succeed, { id }, { organizationId }) => {
      assertAnswers([macro], () => macro.id === id && validMacro(organizationId, macro));
      return [...storeOne(macro, succeed), reloadFolders(macro.spaceId)];
    },
  ),

  deleteItem: answers(
    'write',
    deleteItem,
    (macroApi, { id }) => macroApi.delete(id),
    (_answer, succeed, { id, spaceId }, { entities }) => [
      succeed(id),
      reloadFolders(entityOf(entities, id)?.spaceId ?? spaceId),
    ],
  ),

  bulkCreateItems: answers(
    'write',
    bulkCreateItems,
    (macroApi, { spaceId, formData }) => macroApi.createBulk(spaceId, formData),
    (macros, succeed, { spaceId }, { organizationId }) => {
      assertAnswers(macros, (macro) => macro.spaceId === spaceId && validMacro(organizationId, macro));
      return [...storeMany(macros, succeed), reloadFolders(spaceId)];
    },
  ),
};
