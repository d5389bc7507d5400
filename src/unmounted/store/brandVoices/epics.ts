import { map, type Observable } from 'rxjs';
import type { BrandVoicesApiService } from '@/api/brandVoiceServices';
import { organizationEntityActions } from '@/store/core/contextActions';
import { readDirectory } from '@/store/core/directoryRestart';
import { whenNotAwaited, withCurrentId } from '@/store/core/lifetimes';
import type { Action$ } from '@/store/core/operators';
import { ownedDirectory } from '@/store/core/ownedDirectory';
import { readEach, writeAwaited } from '@/store/core/requests';
import { expectContext } from '../expectContext';
import { isAwaitedMutation } from '../mutationRecords';
import { brandVoicesActions } from './actions';
import { type BrandVoicesState, DIRECTORY_MISMATCH } from './reducer';

const {
  createItem,
  deleteItem,
  fetchActiveOrgItems,
  fetchActiveSpaceItems,
  fetchItem,
  fetchItems,
  updateItem,
} = brandVoicesActions;

const VOICE_MISMATCH = 'Brand voice response does not match the requested context.';
const CREATION_MISMATCH = 'Created brand voice does not match the destination context.';
const UPDATE_MISMATCH = 'Updated brand voice does not match the requested context.';

type State$ = Observable<BrandVoicesState>;
type Api = BrandVoicesApiService;

const fetchActive = (action$: Action$, organizationId$: Observable<string | undefined>) =>
  withCurrentId(
    action$,
    [fetchActiveSpaceItems, fetchActiveOrgItems, organizationEntityActions.setCurrentItemId],
    organizationId$,
  ).pipe(map(([, organizationId]) => fetchItems(organizationId)));

export const brandVoicesEpics = {
  fetchActiveSpaceItems: fetchActive,
  fetchActiveOrgItems: fetchActive,

  fetchItems: (action$: Action$, state$: State$, voiceApi: Api) =>
    readDirectory(action$, state$, fetchItems, {
      list: (organizationId) => voiceApi.getOrgBrandVoices(organizationId),
      restart: (collectionRestart) => fetchItems(collectionRestart.organizationId, { collectionRestart }),
      mismatch: DIRECTORY_MISMATCH,
    }),

  fetchItem: (action$: Action$, state$: State$, voiceApi: Api) =>
    readEach(
      action$,
      fetchItem,
      ({ payload: id }) =>
        expectContext(state$, voiceApi.getById(id), VOICE_MISMATCH, (voice) => voice.id === id),
      { until: whenNotAwaited(state$, ownedDirectory.isItemAwaited) },
    ),

  createItem: (action$: Action$, state$: State$, voiceApi: Api) =>
    writeAwaited(action$, createItem, state$, isAwaitedMutation, ({ payload: { spaceId, item } }) =>
      expectContext(
        state$,
        voiceApi.create(spaceId, item),
        CREATION_MISMATCH,
        (voice) => voice.spaceId === spaceId,
      ),
    ),

  updateItem: (action$: Action$, state$: State$, voiceApi: Api) =>
    writeAwaited(action$, updateItem, state$, isAwaitedMutation, ({ payload: { id, item } }) =>
      expectContext(state$, voiceApi.update(id, item), UPDATE_MISMATCH, (voice) => voice.id === id),
    ),

  deleteItem: (action$: Action$, state$: State$, voiceApi: Api) =>
    writeAwaited(
      action$,
      deleteItem,
      state$,
      isAwaitedMutation,
      ({ payload: id }) => voiceApi.delete(id),
      (_answer, succeed, { payload: id }) => [succeed(id)],
    ),
};
