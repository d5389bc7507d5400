import type { CrmIntegrationConnection } from '@/shared/records/crmIntegration';
import { BaseEntitySelectors } from '@/store/core/selectors';

export class CrmIntegrationConnectionsSelectors extends BaseEntitySelectors<CrmIntegrationConnection> {
  getConnectionsByService(serviceName: string) {
    return this.itemsByMap((connection) => connection.serviceName === serviceName);
  }
}
