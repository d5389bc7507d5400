import type { CrmObjectField, CrmObjectType } from '@/shared/records/crmIntegration';
import type { EntityId } from '@/store/core/actions';

/** Which fields of a kind of record have been read. */
export enum CrmIntegrationObjectFieldsLoaded {
  None = 0,
  Visible = 1,
  All = 2,
}

/** Names the fields of one kind of record behind one connection. */
export type ObjectFieldsParams = { integrationConnection: EntityId; objectType: CrmObjectType };

export type CrmIntegrationObjectFieldsEntity = ObjectFieldsParams & {
  id: EntityId;
  loading: boolean;
  loaded: CrmIntegrationObjectFieldsLoaded;
  fields: CrmObjectField[];
};

export const crmIntegrationObjectFieldsEntityId = ({
  integrationConnection,
  objectType,
}: ObjectFieldsParams) => `${integrationConnection}-${objectType}`;

export const getNewCrmIntegrationObjectFieldsEntity = (
  params: ObjectFieldsParams,
): CrmIntegrationObjectFieldsEntity => ({
  ...params,
  id: crmIntegrationObjectFieldsEntityId(params),
  loading: false,
  loaded: CrmIntegrationObjectFieldsLoaded.None,
  fields: [],
});
