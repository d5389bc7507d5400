const weightOf = ({ weight }: { weight?: number }) => weight ?? Number.POSITIVE_INFINITY;

/** The lightest first. Those without a weight come last, and equal ones stay in their order. */
export const orderByWeight = <T extends { weight?: number }>(items: readonly T[]): T[] =>
  [...items].sort((one, other) => (weightOf(one) === weightOf(other) ? 0 : weightOf(one) - weightOf(other)));
