/** The steps of the composer, one above the other. */
export type ComposeStackParamList = {
  Form: undefined;
  Extras: undefined;
  Preview: undefined;
  Violations: undefined;
};
