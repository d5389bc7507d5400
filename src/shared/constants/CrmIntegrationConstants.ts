const SERVICE_NAMES = ['hubspot', 'salesforce'] as const;

export const CrmIntegrationConstants = {
  SERVICE_NAMES,
  /** What a space can connect. */
  SERVICES: SERVICE_NAMES.map((id) => ({ id })),
  /** Records that can be linked to a customer of the inbox. */
  ALLOWED_LINKING_SUPPORTED_OBJECTS: ['lead', 'contact'],
  SUPPORTED_OBJECTS: ['lead', 'contact', 'case'],
} as const;
