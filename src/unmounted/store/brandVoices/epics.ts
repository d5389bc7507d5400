import { map, type Observable } from 'rxjs';
import type { BrandVoicesApiService } from '@/api/brandVoiceServices';
import { organizationEntityActions } from '@/store/core/contextActions';
import { readDirectory } from '@/store/core/directoryRestart';
import { withCurrentId } from '@/store/core/lifetimes';
import type { Action$ } from '@/store/core/operators';
import { writeAwaited } from '@/store/core/requests';
import { expectContext } from '../expectContext';
import { isAwaitedMutation, recordEpics } from '../recordedDirectory';
import { brandVoicesActions } from './actions';
import { type BrandVoicesState, DIRECTORY_MISMATCH } from './reducer';

const { createItem, fetchActiveOrgItems, fetchActiveSpaceItems, fetchItems } = brandVoicesActions;

const CREATION_MISMATCH = 'Created brand voice does not match the destination context.';

type State$ = Observable<BrandVoicesState>;
type Api = BrandVoicesApiService;

const fetchActive = (action$: Action$, organizationId$: Observable<string | undefined>) =>
  withCurrentId(
    action$,
    [fetchActiveSpaceItems, fetchActiveOrgItems, organizationEntityActions.setCurrentItemId],
    organizationId$,
  ).pipe(map(([, organizationId]) => fetchItems(organizationId)));

export const brandVoicesEpics = {
  ...recordEpics(brandVoicesActions, {
    read: 'Brand voice response does not match the requested context.',
    update: 'Updated brand voice does not match the requested context.',
  }),

  fetchActiveSpaceItems: fetchActive,
  fetchActiveOrgItems: fetchActive,

  fetchItems: (action$: Action$, state$: State$, voiceApi: Api) =>
    readDirectory(action$, state$, fetchItems, {
      list: (organizationId) => voiceApi.getOrgBrandVoices(organizationId),
      restart: (collectionRestart) => fetchItems(collectionRestart.organizationId, { collectionRestart }),
      mismatch: DIRECTORY_MISMATCH,
    }),

  createItem: (action$: Action$, state$: State$, voiceApi: Api) =>
    writeAwaited(action$, createItem, state$, isAwaitedMutation, ({ payload: { spaceId, item } }) =>
      expectContext(
        state$,
        voiceApi.create(spaceId, item),
        CREATION_MISMATCH,
        (voice) => voice.spaceId === spaceId,
      ),
    ),
};
