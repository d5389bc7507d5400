/**
 * Names the kinds of custom field, the records that carry them and an icon for each kind; a new
 * kind needs an entry in both `TYPES` and `ICON_MAP`.
 */
export const CustomFieldConstants = {
  TYPES: ['select', 'multiSelect', 'textfield', 'multiTextfield', 'number', 'checkbox', 'date'],
  ENTITY_TYPES: ['publishPost', 'conversation', 'contact'],
  ICON_MAP: {
    number: 'number',
    checkbox: 'mark-as-read',
    textfield: 'text-input',
    multiTextfield: 'textarea',
    select: 'select',
    multiSelect: 'multi-select',
    date: 'calendar',
  },
} as const;
