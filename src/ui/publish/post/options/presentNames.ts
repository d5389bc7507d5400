type Name = string | null | undefined;

/** The names in a list of records, some of which may have none. */
export const presentNames = (names: readonly Name[] | null | undefined): string[] =>
  (names ?? []).filter((name): name is string => !!name);
