import type { CustomFieldConstants } from '../constants/CustomFieldConstants';

/** One choice of a select field. Further fields are kept as the server sends them. */
export type CustomFieldOption = { id: string };

/** A field that members add to conversations, contacts or posts. Further fields are kept as the server sends them. */
export type CustomField = {
  id: string;
  organizationId: string;
  spaceId?: string;
  /** The kind of record that has the field. */
  scope: (typeof CustomFieldConstants.ENTITY_TYPES)[number];
  type: (typeof CustomFieldConstants.TYPES)[number];
  /** Its place among the fields of its space; the lowest comes first. */
  weight?: number;
  select?: { options?: CustomFieldOption[] };
  multiSelect?: { options?: CustomFieldOption[] };
};
