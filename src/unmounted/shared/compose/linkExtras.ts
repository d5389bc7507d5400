/** The tracking that new links start with: the preset, unless the member has set some. */
export const resolveDefaultLinkTrackingPreset = <Parameter>(
  isEnabled: boolean,
  current: readonly Parameter[] | null | undefined,
  preset: Parameter[] | null | undefined,
): Parameter[] | null => (isEnabled && !current?.length && preset?.length ? preset : null);
