/** Prints what was measured, and what it is to be compared with: a number alone tells nothing of another machine. */
export const row = (name: string, value: string, comparedWith: string) =>
  console.log(`${name.padEnd(52)}${value.padStart(12)}  ${comparedWith}`);

export type Row = typeof row;
