import type { CrmObject, CrmObjectField } from '@/shared/records/crmIntegration';

/** A row of a linked customer record. */
export type IntegrationObjectDisplayItem = {
  field: CrmObjectField;
  label?: string;
  hint?: string;
  value: string[];
};

const valuesOf = (value: unknown): unknown[] => {
  if (Array.isArray(value)) return value.filter(Boolean);
  return value === undefined || value === null ? [] : [value];
};

const shownValues = ({ id, dataType, options }: CrmObjectField, fields: CrmObject['fields']): string[] => {
  const values = valuesOf(fields?.[id]);
  const shown =
    dataType === 'enumeration' && options?.length
      ? options.filter(({ value }) => values.includes(value)).map(({ label }) => label)
      : values.map(String);
  return shown.length > 0 ? shown : ['--'];
};

export const getIntegrationObjectDisplayItems = (
  fields: readonly CrmObjectField[],
  object: CrmObject,
): IntegrationObjectDisplayItem[] =>
  fields.map((field) => ({
    field,
    label: field.label,
    hint: field.description,
    value: shownValues(field, object.fields),
  }));
