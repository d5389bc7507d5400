export const sanitizeTerm = (text: string) => text.trim().toLowerCase();

const contains = (value: unknown, term: string) =>
  String(value ?? '')
    .toLowerCase()
    .includes(term);

const valueAt = (item: unknown, path: string) =>
  path
    .split('.')
    .reduce<unknown>((value, key) => (value as Record<string, unknown> | undefined)?.[key], item);

/** The filter of lists that have none of their own. Keys may be dotted paths; without keys all text counts. */
export const defaultFilterFn = (term: string, item: unknown, keys: readonly string[] = []): boolean => {
  const wanted = term.toLowerCase();
  return keys.length > 0
    ? keys.some((key) => contains(valueAt(item, key), wanted))
    : contains(JSON.stringify(item), wanted);
};

/** Whether one of the fields contains the term. An empty term matches everything unless the flag is set. */
export const searchItemFields = <Item extends object>(
  fields: readonly (keyof Item)[],
  item: Item,
  term: string,
  matchWhenEmpty = false,
): boolean => {
  const wanted = sanitizeTerm(term);
  return (!wanted && !matchWhenEmpty) || fields.some((field) => contains(item[field], wanted));
};
