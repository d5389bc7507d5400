/** The distinct entries of a typed list, in their order. */
export const splitOnCommaAndEnter = (text: string | null | undefined): string[] => {
  const entries = (text ?? '').split(/[,\n]/).map((entry) => entry.trim());
  return [...new Set(entries.filter(Boolean))];
};
