export const CustomVariableConstants = {
  CUSTOM_VARIABLE_TYPES: ['text', 'url'],
} as const;
