import { filter, map, merge, mergeMap, type Observable, withLatestFrom } from 'rxjs';
import type { MacrosApiService } from '@/api/engageServices';
import { ApiError } from '@/api/http/ApiError';
import type { Macro, StoredMacro } from '@/shared/records/macro';
import type { RequestCreator, StoreAction } from '@/store/core/actions';
import { entityOf } from '@/store/core/entityAdapter';
import { isSameOrganization } from '@/store/core/keyedRequests';
import { whenNotAwaited, whenOrganizationIsCurrent } from '@/store/core/lifetimes';
import { type Action$, isOfType } from '@/store/core/operators';
import { read, write } from '@/store/core/requests';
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

// The two ways to answer, called alike.
const reading = (action$: Action$) => read.bind(undefined, action$) as typeof write;
const writing = () => write;

/** Sends the requests that the reducer has taken down. `results` also see the slice as it was then. */
const answers =
  <Answer, P, Response>(
    answerIn: (action$: Action$) => typeof write,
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
      mergeMap(([action, atStart]) =>
        answerIn(action$)(request, ({ payload }) => call(macroApi, payload), {
          until: whenNotAwaited(state$, isAwaited),
          results: (response: Response, succeed, { payload }) => results(response, succeed, payload, atStart),
        })(action),
      ),
    );

type MacrosEpic = (action$: Action$, state$: State$, macroApi: MacrosApiService) => Observable<StoreAction>;

const restarting =
  (request: RequestCreator, epic: MacrosEpic): MacrosEpic =>
  (action$, state$, macroApi) =>
    merge(epic(action$, state$, macroApi), restartWhenCut(action$, state$, request));

export const macrosEpics = {
  fetchActiveSpaceItems: (action$: Action$, organizationId$: Observable<string | undefined>) =>
    whenOrganizationIsCurrent(action$, fetchActiveSpaceItems, organizationId$).pipe(
      map(([, organizationId]) => fetchOrganizationItems({ organizationId })),
    ),

  fetchItems: restarting(
    fetchItems,
    answers(
      reading,
      fetchItems,
      (macroApi, spaceId) => macroApi.fetchItems(spaceId),
      (macros, succeed, spaceId, { organizationId }) => {
        assertAnswers(macros, (macro) => macro.spaceId === spaceId && validMacro(organizationId, macro));
        return storeMany(macros, succeed);
      },
    ),
  ),

  fetchOrganizationItems: restarting(
    fetchOrganizationItems,
    answers(
      reading,
      fetchOrganizationItems,
      (macroApi, { organizationId, spaceIds }) => macroApi.getOrganizationMacros(organizationId, spaceIds),
      (macros, succeed, { organizationId, spaceIds }) => {
        const isOfSpaces = ({ spaceId = '' }: Macro) => !spaceIds?.length || spaceIds.includes(spaceId);
        assertAnswers(macros, (macro) => hasOwnership(organizationId, macro) && isOfSpaces(macro));
        return storeMany(macros, succeed);
      },
    ),
  ),

  fetchItem: answers(
    reading,
    fetchItem,
    (macroApi, id) => macroApi.getById(id),
    (macro, succeed, id, { organizationId }) => {
      assertAnswers([macro], () => macro.id === id && hasOwnership(organizationId, macro));
      return storeOne(macro, succeed);
    },
  ),

  createItem: answers(
    writing,
    createItem,
    (macroApi, { spaceId, item }) => macroApi.create(spaceId, item),
    (macro, succeed, { spaceId }, { organizationId }) => {
      assertAnswers([macro], () => macro.spaceId === spaceId && validMacro(organizationId, macro));
      return [...storeOne(macro, succeed), reloadFolders(spaceId)];
    },
  ),

  updateItem: answers(
    writing,
    updateItem,
    (macroApi, { id, item }) => macroApi.update(id, item),
    (macro, succeed, { id }, { organizationId }) => {
      assertAnswers([macro], () => macro.id === id && validMacro(organizationId, macro));
      return [...storeOne(macro, succeed), reloadFolders(macro.spaceId)];
    },
  ),

  deleteItem: answers(
    writing,
    deleteItem,
    (macroApi, { id }) => macroApi.delete(id),
    (_answer, succeed, { id, spaceId }, { entities }) => [
      succeed(id),
      reloadFolders(entityOf(entities, id)?.spaceId ?? spaceId),
    ],
  ),

  bulkCreateItems: answers(
    writing,
    bulkCreateItems,
    (macroApi, { spaceId, formData }) => macroApi.createBulk(spaceId, formData),
    (macros, succeed, { spaceId }, { organizationId }) => {
      assertAnswers(macros, (macro) => macro.spaceId === spaceId && validMacro(organizationId, macro));
      return [...storeMany(macros, succeed), reloadFolders(spaceId)];
    },
  ),
};
