import { map, type Observable } from 'rxjs';
import type { LinkPresetApiService } from '@/api/linkPresetServices';
import { organizationEntityActions } from '@/store/core/contextActions';
import { readDirectory } from '@/store/core/directoryRestart';
import { whenNotAwaited, withCurrentId } from '@/store/core/lifetimes';
import type { Action$ } from '@/store/core/operators';
import { ownedDirectory } from '@/store/core/ownedDirectory';
import { changesRecord, readEach, writeAwaited } from '@/store/core/requests';
import { linkPresetsActions } from './actions';
import { isAwaitedCreation, isAwaitedMutation, type LinkPresetsState } from './reducer';

const {
  createItem,
  fetchActiveOrgItems,
  fetchActiveSpaceItems,
  fetchItem,
  fetchItems,
  setAsDefault,
  updateItem,
} = linkPresetsActions;

const DIRECTORY_MISMATCH = 'Link preset collection does not match the requested organization.';

type State$ = Observable<LinkPresetsState>;
type Api = LinkPresetApiService;

const fetchActive = (action$: Action$, organizationId$: Observable<string | undefined>) =>
  withCurrentId(
    action$,
    [fetchActiveOrgItems, fetchActiveSpaceItems, organizationEntityActions.setCurrentItemId],
    organizationId$,
  ).pipe(map(([, organizationId]) => fetchItems(organizationId)));

/** Whether an answer belongs here is the reducer's to say. */
export const linkPresetsEpics = {
  fetchActiveOrgItems: fetchActive,
  fetchActiveSpaceItems: fetchActive,

  fetchItems: (action$: Action$, state$: State$, presetApi: Api) =>
    readDirectory(action$, state$, fetchItems, {
      list: (organizationId) => presetApi.fetchOrgItems(organizationId),
      restart: (collectionRestart) => fetchItems(collectionRestart.organizationId, { collectionRestart }),
      mismatch: DIRECTORY_MISMATCH,
    }),

  fetchItem: (action$: Action$, state$: State$, presetApi: Api) =>
    readEach(action$, fetchItem, ({ payload: id }) => presetApi.getById(id), {
      until: whenNotAwaited(state$, ownedDirectory.isItemAwaited),
    }),

  createItem: (action$: Action$, state$: State$, presetApi: Api) =>
    writeAwaited(action$, createItem, state$, isAwaitedCreation, ({ payload: { spaceId, item } }) =>
      presetApi.createPreset(spaceId, item),
    ),

  updateItem: (action$: Action$, state$: State$, presetApi: Api) =>
    writeAwaited(action$, updateItem, state$, isAwaitedMutation, ({ payload: { id, item } }) =>
      presetApi.updatePreset(id, item).pipe(changesRecord(id, () => presetApi.getById(id))),
    ),

  setAsDefault: (action$: Action$, state$: State$, presetApi: Api) =>
    writeAwaited(
      action$,
      setAsDefault,
      state$,
      isAwaitedMutation,
      ({ payload: { id, isDefault } }) => presetApi.setDefault(id, isDefault),
      (_answer, succeed) => [succeed()],
    ),
};
