import type { CrmContactAssociation } from '@/shared/records/crmIntegration';
import type { EntityId } from '@/store/core/actions';

export enum CrmIntegrationObjectsLoaded {
  NotYet = 0,
  Success = 1,
  Fail = 2,
}

/** Names what a connection knows of a contact. */
export type ContactObjectsParams = { integrationConnection: EntityId; contactId: EntityId };

export type CrmIntegrationObjectsEntity = ContactObjectsParams & {
  id: EntityId;
  loading: boolean;
  loaded: CrmIntegrationObjectsLoaded;
  item?: CrmContactAssociation;
};

export const crmIntegrationObjectsEntityId = ({ integrationConnection, contactId }: ContactObjectsParams) =>
  `${integrationConnection}-${contactId}`;

export const getNewCrmIntegrationObjectsEntity = (
  params: ContactObjectsParams,
): CrmIntegrationObjectsEntity => ({
  ...params,
  id: crmIntegrationObjectsEntityId(params),
  loading: false,
  loaded: CrmIntegrationObjectsLoaded.NotYet,
});
