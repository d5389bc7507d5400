/** Japanese keyboards write blanks, letters and digits in double width, where a name has them in single. */
const fold = (text: string) => text.normalize('NFKC').toLowerCase();

export const sanitizeTerm = (text: string) => fold(text).trim();

/** Japanese names are stored with blanks, "高橋 健二", and mostly typed without them. */
const joinJapanese = (text: string) =>
  text.replace(/([\u3005-\u30ff\u3400-\u9fff])\s+|\s+(?=[\u3005-\u30ff\u3400-\u9fff])/g, '$1');

/** Whether a name or another text holds what somebody types to find it. Keyboards leave a blank after a suggested word. */
export const containsTerm = (value: unknown, term: string) =>
  joinJapanese(fold(String(value ?? ''))).includes(joinJapanese(sanitizeTerm(term)));

const valueAt = (item: unknown, path: string) =>
  path
    .split('.')
    .reduce<unknown>((value, key) => (value as Record<string, unknown> | undefined)?.[key], item);

/** The filter of lists that have none of their own. Keys may be dotted paths; without keys all text counts. */
export const defaultFilterFn = (term: string, item: unknown, keys: readonly string[] = []): boolean =>
  keys.length > 0
    ? keys.some((key) => containsTerm(valueAt(item, key), term))
    : containsTerm(JSON.stringify(item), term);

/** Whether one of the fields contains the term. An empty term matches everything unless the flag is set. */
export const searchItemFields = <Item extends object>(
  fields: readonly (keyof Item)[],
  item: Item,
  term: string,
  matchWhenEmpty = false,
): boolean => {
  const wanted = sanitizeTerm(term);
  return (!wanted && !matchWhenEmpty) || fields.some((field) => containsTerm(item[field], wanted));
};
