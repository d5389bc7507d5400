/**
 * Returns all headers unchanged; browsers use the .web variant instead.
 */
export const keepPictureHeaders = (headers: Record<string, string>): Record<string, string> | undefined =>
  headers;
