/** Leaves steps out as long as the fault still shows. `walk` answers the steps until it did, or nothing. */
export const shorten = async <Step>(
  steps: Step[],
  walk: (steps: Step[]) => Promise<Step[] | undefined>,
): Promise<Step[]> => {
  let shortest = steps;
  for (let size = Math.ceil(steps.length / 2); size >= 1; size = size === 1 ? 0 : Math.ceil(size / 2)) {
    for (let start = 0; start < shortest.length; ) {
      const fewer = [...shortest.slice(0, start), ...shortest.slice(start + size)];
      const failing = fewer.length > 0 && (await walk(fewer));
      if (failing) shortest = failing;
      else start += size;
    }
  }
  return shortest;
};
