import type { CrmIntegrationService } from '@/shared/records/crmIntegration';
import { BaseEntitySelectors } from '@/store/core/selectors';

export class CrmIntegrationServicesSelectors extends BaseEntitySelectors<CrmIntegrationService> {}
