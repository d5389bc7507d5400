import { defer, type Observable, of } from 'rxjs';
import { CrmIntegrationConstants } from '@/shared/constants/CrmIntegrationConstants';
import type {
  CrmContactAssociation,
  CrmIntegrationConnection,
  CrmIntegrationService,
  CrmObjectField,
  CrmObjectType,
} from '@/shared/records/crmIntegration';
import { AbstractModelApiService } from './http/AbstractModelApiService';
import { type Data, toItems } from './http/toData';

/** Customer-relationship services that a space has connected, and the fields shown of their records. */
export class CrmIntegrationConnectionApiService extends AbstractModelApiService {
  getIntegrations(spaceId: string) {
    const path = '/v1/spaces/{spaceId}/crm_integration_connections';
    return this.api.get<Data<CrmIntegrationConnection[]>>(path, { spaceId }, {}).pipe(toItems());
  }

  updateIntegrationConnectionName(name: string, integrationConnection: string) {
    const path = '/v1/crm_integration_connections/{integrationConnection}';
    return this.api.put<CrmIntegrationConnection>(path, { integrationConnection }, { name });
  }

  delete(integrationConnection: string) {
    const path = '/v1/crm_integration_connections/{integrationConnection}';
    return this.api.delete<unknown>(path, { integrationConnection });
  }

  getIntegrationConnectionObjectFields(
    integrationConnection: string,
    objectType: CrmObjectType,
    isVisibleOnly = false,
  ) {
    const path = '/v1/crm_integration_connections/{integrationConnection}/fields/{objectType}';
    const query = { show_visible_only: isVisibleOnly };
    return this.api
      .get<Data<CrmObjectField[]>>(path, { integrationConnection, objectType }, query)
      .pipe(toItems());
  }

  updateConnectionField(
    integrationConnection: string,
    objectType: CrmObjectType,
    fieldId: string,
    visible: boolean,
    isReadOnly: boolean,
  ) {
    const path = '/v1/crm_integration_connections/{integrationConnection}/fields/{objectType}/{fieldId}';
    const pathParams = { integrationConnection, objectType, fieldId };
    return this.api.put<unknown>(path, pathParams, { visible, isReadOnly });
  }

  /** Takes the ids of the fields in their new order. */
  reorderFields(integrationConnection: string, objectType: CrmObjectType, fields: string[]) {
    const path = '/v1/crm_integration_connections/{integrationConnection}/fields_reorder/{objectType}';
    return this.api.post<unknown>(path, { integrationConnection, objectType }, { fields });
  }
}

const CONTACT_CONNECTION = '/v1/contacts/{contactId}/integration_connections/{integrationConnection}';

type CrmFieldValues = Record<string, unknown>;

/** What a connected service knows of a customer of the inbox. */
export class CrmIntegrationContactApiService extends AbstractModelApiService {
  fetchAssociationSuggestions(contactId: string, integrationConnection: string) {
    const path = `${CONTACT_CONNECTION}/association_suggestions`;
    return this.api.get<Data<unknown[]>>(path, { contactId, integrationConnection }).pipe(toItems());
  }

  associationSearch(contactId: string, integrationConnection: string, q: string) {
    const path = `${CONTACT_CONNECTION}/association_search`;
    // The service wants the text under both names.
    return this.api
      .get<Data<unknown[]>>(path, { contactId, integrationConnection }, { q, query: q })
      .pipe(toItems());
  }

  createAssociation(
    contactId: string,
    integrationConnection: string,
    objectType: CrmObjectType,
    objectId: string,
  ) {
    const path = `${CONTACT_CONNECTION}/association/{objectType}/{objectId}`;
    return this.api.post<unknown>(path, { contactId, integrationConnection, objectType, objectId });
  }

  fetchAssociation(contactId: string, integrationConnection: string) {
    const path = `${CONTACT_CONNECTION}/expand`;
    return this.api.get<CrmContactAssociation>(path, { contactId, integrationConnection });
  }

  removeAssociation(
    contactId: string,
    integrationConnection: string,
    objectType: CrmObjectType,
    objectId: string,
  ) {
    const path = `${CONTACT_CONNECTION}/association/{objectType}/{objectId}`;
    return this.api.delete<unknown>(path, { contactId, integrationConnection, objectType, objectId });
  }

  createNewContact(
    contactId: string,
    integrationConnection: string,
    objectType: CrmObjectType,
    record: CrmFieldValues,
  ) {
    const path = `${CONTACT_CONNECTION}/object/{objectType}`;
    return this.api.post<unknown>(path, { contactId, integrationConnection, objectType }, record);
  }

  updateContact(
    contactId: string,
    integrationConnection: string,
    objectType: CrmObjectType,
    objectId: string,
    changes: CrmFieldValues,
  ) {
    const path = `${CONTACT_CONNECTION}/object/{objectType}/{objectId}`;
    return this.api.patch<unknown>(path, { contactId, integrationConnection, objectType, objectId }, changes);
  }

  createNewCase(contactId: string, integrationConnection: string, record: CrmFieldValues) {
    const path = `${CONTACT_CONNECTION}/object/case`;
    return this.api.post<unknown>(path, { contactId, integrationConnection }, record);
  }

  fetchCaseComments(contactId: string, integrationConnection: string, caseId: string) {
    const path = `${CONTACT_CONNECTION}/cases/{caseId}/comments`;
    return this.api.get<Data<unknown[]>>(path, { contactId, integrationConnection, caseId }).pipe(toItems());
  }

  addCaseComments(contactId: string, integrationConnection: string, caseId: string, body: string) {
    const path = `${CONTACT_CONNECTION}/cases/{caseId}/comments`;
    return this.api.post<unknown>(path, { contactId, integrationConnection, caseId }, { body });
  }

  /** First values for a new record about the customer. */
  fetchContactDetails(contactId: string, integrationConnection: string, objectType: CrmObjectType) {
    const path = `${CONTACT_CONNECTION}/object/{objectType}/prefill`;
    return this.api.get<CrmFieldValues>(path, { contactId, integrationConnection, objectType });
  }

  /** First values for a new case about a conversation. */
  fetchCaseDetails(conversationId: string, integrationConnection: string) {
    const path =
      '/v1/conversations/{conversationId}/integration_connections/{integrationConnection}/case_prefill';
    return this.api.get<CrmFieldValues>(path, { conversationId, integrationConnection });
  }
}

export class CrmIntegrationServiceApiService extends AbstractModelApiService {
  /** The same for every space, and known without a request. */
  fetchAvailableServices(_spaceId?: string): Observable<CrmIntegrationService[]> {
    return defer(() => of([...CrmIntegrationConstants.SERVICES]));
  }
}

export const CRM_SERVICES = [
  CrmIntegrationConnectionApiService,
  CrmIntegrationContactApiService,
  CrmIntegrationServiceApiService,
];
