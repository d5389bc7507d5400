// Ids come from links and push messages too: a slash, a query or ".." in one must not lead the member's
// token to another endpoint.
export const toPathSegment = (value: string | number) => {
  const text = String(value);
  if (text === '.' || text === '..') throw new Error(`"${text}" is no id.`);
  // Blanks at the ends would be cut off, and what remains of ".. " leads elsewhere.
  // biome-ignore lint/suspicious/noControlCharactersInRegex: they are what it looks for
  return text.replace(/[/\\?#%\x00-\x1f\x7f]|^ +| +$/g, encodeURIComponent);
};
