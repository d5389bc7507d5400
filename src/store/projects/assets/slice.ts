import { AssetManagerApiService } from '@/api/assetManagerServices';
import type { Asset } from '@/shared/records/asset';
import { createEntityAdapter } from '@/store/core/entityAdapter';
import type { EpicBindings } from '@/store/core/epicMiddleware';
import { assetsEpics } from './epics';
import { type AssetsState, createAssetsReducer } from './reducer';
import { AssetsSelectors } from './selectors';

declare module '@/store/core/rootState' {
  interface RootState {
    assets: AssetsState;
  }
}

export const assetsAdapter = createEntityAdapter<Asset>({ selectId: ({ id }) => id, sortComparer: false });

const initialState: AssetsState = assetsAdapter.getInitialState({ loading: false, loaded: false });

export const assetsReducer = createAssetsReducer(initialState, assetsAdapter);

export const assetsSelectors = new AssetsSelectors((state) => state.assets);

export const assetsEpicBindings = {
  fetchItem: (action$, _state$, { ApiContainer }) =>
    assetsEpics.fetchItem(action$, ApiContainer.get(AssetManagerApiService)),
  updateItem: (action$, _state$, { ApiContainer }) =>
    assetsEpics.updateItem(action$, ApiContainer.get(AssetManagerApiService)),
  createItem: (action$, _state$, { ApiContainer }) =>
    assetsEpics.createItem(action$, ApiContainer.get(AssetManagerApiService)),
} satisfies EpicBindings;
