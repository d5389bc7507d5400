import { map, type Observable } from 'rxjs';
import type { LinkInBioPageApiService } from '@/api/linkInBioServices';
import type { LinkInBioPage } from '@/shared/records/linkInBioPage';
import type { EntityId } from '@/store/core/actions';
import { whenSpaceEnds, withCurrentId } from '@/store/core/lifetimes';
import type { Action$ } from '@/store/core/operators';
import { readable, readEach, writeEach } from '@/store/core/requests';
import { wicklinksActions } from './actions';

const {
  deleteHeroImage,
  deleteItem,
  enableItem,
  fetchActiveSpaceItems,
  fetchItem,
  fetchItems,
  stateLoaded,
  stateLoading,
  updateItem,
  uploadHeroImage,
} = wicklinksActions;

type PageApi = LinkInBioPageApiService;

export const wicklinksEpics = {
  fetchActiveSpaceItems: (action$: Action$, spaceId$: Observable<EntityId | undefined>) =>
    withCurrentId(action$, fetchActiveSpaceItems, spaceId$).pipe(map(([, spaceId]) => fetchItems(spaceId))),

  fetchItems: (action$: Action$, pageApi: PageApi) =>
    readEach(action$, fetchItems, ({ payload: spaceId }) => pageApi.fetchItems(spaceId), {
      until: whenSpaceEnds(action$),
      loading: stateLoading,
      results: (pages, succeed) => [succeed(pages), stateLoaded(true)],
    }),

  fetchItem: (action$: Action$, pageApi: PageApi) =>
    readEach(action$, fetchItem, ({ payload: channelId }) => pageApi.fetchItem(channelId), {
      until: whenSpaceEnds(action$),
    }),

  enableItem: (action$: Action$, pageApi: PageApi) =>
    writeEach(action$, enableItem, ({ payload: channelId }) => pageApi.enableItem(channelId), {
      until: whenSpaceEnds(action$),
    }),

  updateItem: (action$: Action$, pageApi: PageApi) =>
    writeEach(
      action$,
      updateItem,
      ({ payload: { channelId, updates } }) => pageApi.updateItem(channelId, updates),
      { until: whenSpaceEnds(action$) },
    ),

  deleteItem: (action$: Action$, pageApi: PageApi) =>
    writeEach(action$, deleteItem, ({ payload: channelId }) => pageApi.deleteItem(channelId), {
      until: whenSpaceEnds(action$),
      results: (_answer, succeed, { payload: channelId }) => [succeed(channelId)],
    }),

  uploadHeroImage: (action$: Action$, pageApi: PageApi) =>
    writeEach(
      action$,
      uploadHeroImage,
      ({ payload: { channelId, file, progressFn } }) =>
        pageApi.uploadHeroImage(channelId, file, progressFn).pipe(readable()),
      {
        until: whenSpaceEnds(action$),
        results: (heroImage, succeed, { payload: { channelId } }) => [
          succeed([channelId, heroImage as NonNullable<LinkInBioPage['heroImage']>]),
        ],
      },
    ),

  deleteHeroImage: (action$: Action$, pageApi: PageApi) =>
    writeEach(action$, deleteHeroImage, ({ payload: channelId }) => pageApi.deleteHeroImage(channelId), {
      until: whenSpaceEnds(action$),
      results: (_answer, succeed, { payload: channelId }) => [succeed(channelId)],
    }),
};
