const FIRST_MS = 2_000;
const LONGEST_MS = 60_000;

/** How long to wait after so many failures in a row. Each pause is twice as long as the one before. */
export const pauseAfter = (failures: number, first = FIRST_MS, longest = LONGEST_MS): number =>
  Math.min(first * 2 ** (failures - 1), longest);
