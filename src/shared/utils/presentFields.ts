type Present<Fields> = { [Key in keyof Fields]?: NonNullable<Fields[Key]> };

/** A copy without the fields that are undefined: JSON leaves them out, and so do comparisons then. */
export const definedFields = <Fields extends object>(record: Fields): Fields =>
  Object.fromEntries(Object.entries(record).filter(([, value]) => value !== undefined)) as Fields;

/** A copy without the fields that are null or undefined. */
export const presentFields = <Fields extends object>(record: Fields): Present<Fields> =>
  Object.fromEntries(
    Object.entries(record).filter(([, value]) => value !== undefined && value !== null),
  ) as Present<Fields>;
