/** How many values a comparison operator takes. */
export enum FieldTypeValue {
  none = 0,
  single = 1,
  multiple = 2,
}

/** What a field filter is made of: operators, field types with their inputs, groups of fields. */
export const FilterConstants = {
  FIELD_TYPE_VALUE: {
    in: FieldTypeValue.multiple,
    notIn: FieldTypeValue.multiple,
    eq: FieldTypeValue.single,
    notEq: FieldTypeValue.single,
    gt: FieldTypeValue.single,
    gte: FieldTypeValue.single,
    lt: FieldTypeValue.single,
    lte: FieldTypeValue.single,
    contains: FieldTypeValue.single,
    notContains: FieldTypeValue.single,
    startsWith: FieldTypeValue.single,
    endsWith: FieldTypeValue.single,
    null: FieldTypeValue.none,
    notNull: FieldTypeValue.none,
    'abs-gt': FieldTypeValue.single,
    'abs-lt': FieldTypeValue.single,
    'abs-eq': FieldTypeValue.single,
  },
  FIELD_TYPE_INPUT_TYPE: {
    date: 'date',
    dateIntervalSecond: 'number',
    checkbox: 'select',
    select: 'select',
    multiSelect: 'select',
    textfield: 'text',
    multiTextfield: 'chips',
    number: 'number',
    numberOverInterval: 'number',
  },
  /** The operators of a date that is compared with a number. */
  DATE_ABS_FILTERS: ['abs-gt', 'abs-lt', 'abs-eq'],
  FIELD_FILTER_GROUP_IDS: ['channel', 'message', 'conversation', 'contact', 'post', 'adCampaign', 'utm'],
} as const;

export type FilterOperator = keyof typeof FilterConstants.FIELD_TYPE_VALUE;
export type FilterFieldType = keyof typeof FilterConstants.FIELD_TYPE_INPUT_TYPE;
export type FieldFilterGroupId = (typeof FilterConstants.FIELD_FILTER_GROUP_IDS)[number];
