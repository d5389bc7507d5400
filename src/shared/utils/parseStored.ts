const asWritten = (key: string, value: unknown) => {
  // A key of this name would change what a copy of the record inherits.
  if (key === '__proto__') return undefined;
  // Nobody chose or wrote an empty entry, and no form can show one.
  return Array.isArray(value) ? value.filter((item) => item !== null && item !== undefined) : value;
};

/** Reads the JSON that the device has kept, perhaps since an earlier version of the app. Throws for a damaged text. */
export const parseStored = <Value>(text: string): Value => JSON.parse(text, asWritten);
