import { BaseEntitySelectors } from '@/store/core/selectors';
import type { CrmIntegrationObjectsEntity } from './contactObjects';

export class CrmIntegrationObjectsSelectors extends BaseEntitySelectors<CrmIntegrationObjectsEntity> {}
