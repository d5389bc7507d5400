/** Records chosen one by one, or the request of the list whose every record is meant. */
export type BulkSelection<ListRequest extends object> = string[] | ListRequest;

/** The body of a change to many records. The change wins over a field of the same name in the request. */
export const bulkBody = <ListRequest extends object>(
  idsKey: string,
  selection: BulkSelection<ListRequest>,
  change: object,
) => ({ ...(Array.isArray(selection) ? { [idsKey]: selection } : selection), ...change });
