import type { AssetFolder } from '@/shared/records/asset';
import { BaseEntitySelectors } from '@/store/core/selectors';
import type { AssetFoldersState } from './reducer';

export class AssetFoldersSelectors extends BaseEntitySelectors<AssetFolder, AssetFoldersState> {}
