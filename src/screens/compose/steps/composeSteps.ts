/** The steps of the composer, one above the other. */
export type ComposeStackParamList = {
  /** `screen`: the tab to look at. */
  Form: { screen: string } | undefined;
  Extras: undefined;
  Preview: undefined;
  Violations: undefined;
};
