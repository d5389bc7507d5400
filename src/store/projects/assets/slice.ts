import { AssetManagerApiService } from '@/api/assetManagerServices';
import type { Asset } from '@/shared/records/asset';
import { bindEpic, service } from '@/store/core/bindEpic';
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

export const assetsAdapter = createEntityAdapter<Asset>();

const initialState: AssetsState = assetsAdapter.getInitialState({ loading: false, loaded: false });

export const assetsReducer = createAssetsReducer(initialState, assetsAdapter);

export const assetsSelectors = new AssetsSelectors((state) => state.assets);

const api = service(AssetManagerApiService);

export const assetsEpicBindings = {
  fetchItem: bindEpic(assetsEpics.fetchItem, api),
  updateItem: bindEpic(assetsEpics.updateItem, api),
  createItem: bindEpic(assetsEpics.createItem, api),
} satisfies EpicBindings;
