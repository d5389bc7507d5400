import type { CrmIntegrationConstants } from '../constants/CrmIntegrationConstants';

type CrmServiceName = (typeof CrmIntegrationConstants.SERVICE_NAMES)[number];
export type CrmObjectType = (typeof CrmIntegrationConstants.SUPPORTED_OBJECTS)[number];

/** A customer-relationship service that spaces can connect. */
export type CrmIntegrationService = { id: CrmServiceName };

/** A connected one. Further fields are kept as the server sends them. */
export type CrmIntegrationConnection = { id: string; serviceName: CrmServiceName };

/** A field of the service's own records. Further fields are kept as the server sends them. */
export type CrmObjectField = {
  id: string;
  visible?: boolean;
  isReadOnly?: boolean;
  /** Shown even when it is not marked visible. */
  default?: boolean;
  /** Its place among the shown fields, from 0. */
  position?: number;
  label?: string;
  description?: string;
  dataType?: string;
  /** The choices of an "enumeration". */
  options?: { value: unknown; label: string }[];
};

/** A record of the service. Its values lie under the ids of its fields. */
export type CrmObject = { fields?: Record<string, unknown> };

/** The records of the service that belong to one customer of the inbox. */
export type CrmContactAssociation = Partial<Record<CrmObjectType, unknown>>;
