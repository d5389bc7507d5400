import { concatMap, filter, map, type Observable, switchMap, take, tap, withLatestFrom } from 'rxjs';
import type { CustomVariableApiService } from '@/api/customVariableServices';
import { ApiError } from '@/api/http/ApiError';
import { isId } from '@/shared/utils/isId';
import { organizationEntityActions } from '@/store/core/contextActions';
import { readDirectory } from '@/store/core/directoryRestart';
import { type Action$, isOfType } from '@/store/core/operators';
import { write, writeAwaited, writeEach } from '@/store/core/requests';
import { isAwaitedMutation, recordEpics } from '../recordedDirectory';
import { customVariablesActions } from './actions';
import { type CustomVariablesState, DIRECTORY_MISMATCH } from './reducer';

const {
  addChannelValue,
  bulkUpdateChannelValues,
  createItem,
  deleteItem,
  fetchActiveOrgItems,
  fetchActiveSpaceItems,
  fetchItems,
  updateItem,
} = customVariablesActions;

const CREATION_MISMATCH = 'Created custom variable does not match the organization.';

type State$ = Observable<CustomVariablesState>;
type Api = CustomVariableApiService;

export const customVariablesEpics = {
  ...recordEpics(customVariablesActions, {
    read: 'Custom variable does not match the requested context.',
    update: 'Updated custom variable does not match the requested context.',
  }),

  /** A wish that comes before any organization is known waits for it. */
  fetchActiveSpaceItems: (action$: Action$, organizationId$: Observable<string | undefined>) =>
    action$.pipe(
      isOfType([fetchActiveSpaceItems, fetchActiveOrgItems, organizationEntityActions.setCurrentItemId]),
      switchMap(() => organizationId$.pipe(filter(isId), take(1))),
      map((organizationId) => fetchItems(organizationId)),
    ),

  fetchItems: (action$: Action$, state$: State$, variableApi: Api) =>
    readDirectory(action$, state$, fetchItems, {
      list: (organizationId) => variableApi.getOrgItems(organizationId),
      restart: (restart) => fetchItems(restart.organizationId, { refetch: true, restart }),
      mismatch: DIRECTORY_MISMATCH,
    }),

  createItem: (action$: Action$, state$: State$, variableApi: Api) =>
    writeAwaited(action$, createItem, state$, isAwaitedMutation, ({ payload: { organizationId, item } }) =>
      variableApi.create(organizationId, item).pipe(
        tap((variable) => {
          if (variable?.organizationId === organizationId) return;
          throw new ApiError(new Error(CREATION_MISMATCH));
        }),
      ),
    ),

  /** These writes change more than their answer tells. */
  refetchAfterWrite: (action$: Action$, state$: State$) =>
    action$.pipe(
      isOfType([deleteItem.success, updateItem.success, bulkUpdateChannelValues.success]),
      withLatestFrom(state$),
      map(([, { organizationId }]) => organizationId),
      filter(isId),
      map((organizationId) => fetchItems(organizationId, { refetch: true })),
    ),

  addChannelValue: (action$: Action$, variableApi: Api) =>
    writeEach(
      action$,
      addChannelValue,
      ({ payload: { id, channelValue } }) => variableApi.addChannelValue(id, channelValue),
      { results: (channelValues, succeed, { payload: { id } }) => [succeed({ id, channelValues })] },
    ),

  /** In turn: two changes of one value must end with the later one. */
  bulkUpdateChannelValues: (action$: Action$, variableApi: Api) =>
    action$.pipe(
      isOfType(bulkUpdateChannelValues),
      concatMap(
        write(
          bulkUpdateChannelValues,
          ({ payload: { spaceId, changes } }) => variableApi.bulkUpdateChannelValues(spaceId, changes),
          { results: (items, succeed) => [succeed({ items })] },
        ),
      ),
    ),
};
