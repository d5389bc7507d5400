import { AssetConstants } from '@/shared/constants/AssetConstants';
import { CommonConstants } from '@/shared/constants/CommonConstants';
import type { Asset } from '@/shared/records/asset';
import { type EntityMap, entitiesOf } from '@/store/core/entityAdapter';
import { BaseSelectors, type RootSelector } from '@/store/core/selectors';
import {
  ASSET_MANAGER_DEFAULT_FILTERS,
  ASSET_MANAGER_DEFAULT_SORT,
} from '@/unmounted/shared/utils/assets/assets';
import type { AssetManagerSort } from './actions';
import type { AssetManagerPageState } from './reducer';

const isOneOf = (values: readonly string[], value: string | undefined) =>
  value !== undefined && values.includes(value);

/** What was stored may be an order that the service does not know. */
export const normalizeAssetManagerSort = (sort: AssetManagerSort | undefined): AssetManagerSort =>
  sort &&
  isOneOf(AssetConstants.ASSET_SORT_FIELDS, sort.sortField) &&
  isOneOf(CommonConstants.ORDER_DIRS, sort.sortDir)
    ? sort
    : ASSET_MANAGER_DEFAULT_SORT;

export class AssetManagerPageSelectors extends BaseSelectors<AssetManagerPageState> {
  readonly assetIds = this.cs([this.state], (state) => state.assetIds);
  readonly stateLoading = this.cs([this.state], (state) => state.loading);
  readonly stateLoaded = this.cs([this.state], (state) => state.loaded);
  readonly entities: RootSelector<EntityMap<Asset>>;
  readonly all: RootSelector<Asset[]>;
  readonly filters = this.cs([this.state], (state) => state.filters ?? ASSET_MANAGER_DEFAULT_FILTERS);
  readonly sort = this.cs([this.state], (state) => normalizeAssetManagerSort(state.sort));

  constructor(
    state: RootSelector<AssetManagerPageState>,
    assets: { entities: RootSelector<EntityMap<Asset>> },
  ) {
    super(state);
    this.entities = assets.entities;
    this.all = this.cs([this.assetIds, this.entities], (ids, entities) => entitiesOf(entities, ids));
  }
}
