/**
 * A browser fetches a picture with headers only from hosts that allow it, which other networks' hosts don't.
 * So headers go along only where they carry a sign-in.
 */
export const keepPictureHeaders = (headers: Record<string, string>): Record<string, string> | undefined =>
  headers.Authorization ? headers : undefined;
