/** The state of a checkbox, also of one that stands for a whole list. */
export const CheckboxStatus = {
  checked: 'checked',
  unchecked: 'unchecked',
  indeterminate: 'indeterminate',
} as const;

export type CheckboxStatus = keyof typeof CheckboxStatus;
