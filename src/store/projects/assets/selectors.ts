import type { Asset } from '@/shared/records/asset';
import { BaseEntitySelectors } from '@/store/core/selectors';

export class AssetsSelectors extends BaseEntitySelectors<Asset> {}
