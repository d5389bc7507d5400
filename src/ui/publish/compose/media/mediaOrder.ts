/** A name for each medium of a list. The same medium can stand there twice. */
export const toMediaKeys = (ids: readonly string[]): string[] => {
  const counts = new Map<string, number>();
  return ids.map((id) => {
    const count = counts.get(id) ?? 0;
    counts.set(id, count + 1);
    return count ? `${id} ${count}` : id;
  });
};

/** The ids in the order of their names. What came while a medium was dragged stays, at the end. */
export const orderMedias = (ids: readonly string[], keys: readonly string[]): string[] => {
  const idOf = new Map(toMediaKeys(ids).map((key, index) => [key, ids[index]!]));
  const ordered = keys.filter((key) => idOf.has(key));
  return [...new Set([...ordered, ...idOf.keys()])].map((key) => idOf.get(key)!);
};

export const removeMedia = (ids: readonly string[], removed: string): string[] => {
  const keys = toMediaKeys(ids);
  return ids.filter((_id, index) => keys[index] !== removed);
};
