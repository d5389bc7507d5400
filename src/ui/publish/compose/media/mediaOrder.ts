/** A name for each medium of a list. The same medium can stand there twice. */
export const toMediaKeys = (ids: readonly string[]): string[] => {
  const counts = new Map<string, number>();
  return ids.map((id) => {
    const count = counts.get(id) ?? 0;
    counts.set(id, count + 1);
    return count ? `${id} ${count}` : id;
  });
};

/**
 * The ids after one was dragged, by the names of those that were shown. It stands behind its new neighbour, or first; the
 * others stay where they are, also those that were not shown or have come meanwhile.
 */
export const moveMedia = (ids: readonly string[], dragged: string, shown: readonly string[]): string[] => {
  const keys = toMediaKeys(ids);
  if (!keys.includes(dragged)) return [...ids];
  const others = keys.filter((key) => key !== dragged);
  const neighbour = shown.slice(0, shown.indexOf(dragged)).findLast((key) => others.includes(key));
  const place = neighbour === undefined ? 0 : others.indexOf(neighbour) + 1;
  return [...others.slice(0, place), dragged, ...others.slice(place)].map((key) => ids[keys.indexOf(key)]!);
};

export const removeMedia = (ids: readonly string[], removed: string): string[] => {
  const keys = toMediaKeys(ids);
  return ids.filter((_id, index) => keys[index] !== removed);
};
