import { isPlainRecord } from './isPlainRecord';

type Present<Fields> = { [Key in keyof Fields]?: NonNullable<Fields[Key]> };

/** A copy without the fields that are undefined: JSON leaves them out, and so do comparisons then. */
export const definedFields = <Fields extends object>(record: Fields): Fields =>
  Object.fromEntries(Object.entries(record).filter(([, value]) => value !== undefined)) as Fields;

/** A copy without the fields that are null or undefined. */
export const presentFields = <Fields extends object>(record: Fields): Present<Fields> =>
  Object.fromEntries(
    Object.entries(record).filter(([, value]) => value !== undefined && value !== null),
  ) as Present<Fields>;

/** The same all the way down. Lists keep their places. */
export const presentFieldsWithin = <Value>(value: Value): Value => {
  if (Array.isArray(value)) return value.map(presentFieldsWithin) as Value;
  if (!isPlainRecord(value)) return value;
  const fields = Object.entries(presentFields(value));
  return Object.fromEntries(fields.map(([name, field]) => [name, presentFieldsWithin(field)])) as Value;
};
