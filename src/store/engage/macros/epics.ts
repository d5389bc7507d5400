import { filter, map, mergeMap, type Observable, withLatestFrom } from 'rxjs';
import type { MacrosApiService } from '@/api/engageServices';
import { ApiError } from '@/api/http/ApiError';
import type { Macro, StoredMacro } from '@/shared/records/macro';
import type { ActionOf, RequestCreator, StoreAction } from '@/store/core/actions';
import { entityOf } from '@/store/core/entityAdapter';
import { isSameOrganization } from '@/store/core/keyedRequests';
import { type Action$, isOfType } from '@/store/core/operators';
import { read, whenNotAwaited, whenOrganizationIsCurrent, write } from '@/store/core/requests';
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

/** The starts that the reducer has taken down, each with the slice as it was then. */
const startsOf = <R extends RequestCreator>(
  action$: Action$,
  state$: State$,
  request: R,
): Observable<[ActionOf<R>, MacrosState]> =>
  action$.pipe(
    isOfType(request),
    withLatestFrom(state$),
    filter(([action, state]) => isAwaited(state, action)),
  );

export const macrosEpics = {
  fetchActiveSpaceItems: (action$: Action$, organizationId$: Observable<string | undefined>) =>
    whenOrganizationIsCurrent(action$, fetchActiveSpaceItems, organizationId$).pipe(
      map(([, organizationId]) => fetchOrganizationItems({ organizationId })),
    ),

  fetchItems: (action$: Action$, state$: State$, macroApi: MacrosApiService) =>
    startsOf(action$, state$, fetchItems).pipe(
      mergeMap(([action, { organizationId }]) =>
        read(fetchItems, ({ payload }) => macroApi.fetchItems(payload), {
          until: whenNotAwaited(state$, isAwaited),
          results: (macros: Macro[], succeed, { payload: spaceId }) => {
            assertAnswers(macros, (macro) => macro.spaceId === spaceId && validMacro(organizationId, macro));
            return storeMany(macros, succeed);
          },
        })(action),
      ),
    ),

  fetchOrganizationItems: (action$: Action$, state$: State$, macroApi: MacrosApiService) =>
    startsOf(action$, state$, fetchOrganizationItems).pipe(
      mergeMap(([action]) =>
        read(
          fetchOrganizationItems,
          ({ payload }) => macroApi.getOrganizationMacros(payload.organizationId, payload.spaceIds),
          {
            until: whenNotAwaited(state$, isAwaited),
            results: (macros: Macro[], succeed, { payload: { organizationId, spaceIds } }) => {
              assertAnswers(
                macros,
                (macro) =>
                  hasOwnership(organizationId, macro) &&
                  (!spaceIds?.length || spaceIds.includes(macro.spaceId ?? '')),
              );
              return storeMany(macros, succeed);
            },
          },
        )(action),
      ),
    ),

  fetchItem: (action$: Action$, state$: State$, macroApi: MacrosApiService) =>
    startsOf(action$, state$, fetchItem).pipe(
      mergeMap(([action, { organizationId }]) =>
        read(fetchItem, ({ payload }) => macroApi.getById(payload), {
          until: whenNotAwaited(state$, isAwaited),
          results: (macro: Macro, succeed, { payload: id }) => {
            assertAnswers([macro], () => macro.id === id && hasOwnership(organizationId, macro));
            return storeOne(macro, succeed);
          },
        })(action),
      ),
    ),

  createItem: (action$: Action$, state$: State$, macroApi: MacrosApiService) =>
    startsOf(action$, state$, createItem).pipe(
      mergeMap(([action, { organizationId }]) =>
        write(createItem, ({ payload }) => macroApi.create(payload.spaceId, payload.item), {
          until: whenNotAwaited(state$, isAwaited),
          results: (macro: Macro, succeed, { payload: { spaceId } }) => {
            assertAnswers([macro], () => macro.spaceId === spaceId && validMacro(organizationId, macro));
            return [...storeOne(macro, succeed), reloadFolders(spaceId)];
          },
        })(action),
      ),
    ),

  updateItem: (action$: Action$, state$: State$, macroApi: MacrosApiService) =>
    startsOf(action$, state$, updateItem).pipe(
      mergeMap(([action, { organizationId }]) =>
        write(updateItem, ({ payload }) => macroApi.update(payload.id, payload.item), {
          until: whenNotAwaited(state$, isAwaited),
          results: (macro: Macro, succeed, { payload: { id } }) => {
            assertAnswers([macro], () => macro.id === id && validMacro(organizationId, macro));
            return [...storeOne(macro, succeed), reloadFolders(macro.spaceId)];
          },
        })(action),
      ),
    ),

  deleteItem: (action$: Action$, state$: State$, macroApi: MacrosApiService) =>
    startsOf(action$, state$, deleteItem).pipe(
      mergeMap(([action, { entities }]) =>
        write(deleteItem, ({ payload }) => macroApi.delete(payload.id), {
          until: whenNotAwaited(state$, isAwaited),
          results: (_answer: unknown, succeed, { payload: { id, spaceId } }) => [
            succeed(id),
            reloadFolders(entityOf(entities, id)?.spaceId ?? spaceId),
          ],
        })(action),
      ),
    ),

  bulkCreateItems: (action$: Action$, state$: State$, macroApi: MacrosApiService) =>
    startsOf(action$, state$, bulkCreateItems).pipe(
      mergeMap(([action, { organizationId }]) =>
        write(bulkCreateItems, ({ payload }) => macroApi.createBulk(payload.spaceId, payload.formData), {
          until: whenNotAwaited(state$, isAwaited),
          results: (macros: Macro[], succeed, { payload: { spaceId } }) => {
            assertAnswers(macros, (macro) => macro.spaceId === spaceId && validMacro(organizationId, macro));
            return [...storeMany(macros, succeed), reloadFolders(spaceId)];
          },
        })(action),
      ),
    ),
};
