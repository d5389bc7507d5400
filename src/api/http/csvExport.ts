/** Lists answer the same request with a file when it asks for one. */
export const withCsvExport = (request: object) => ({ ...request, export: 'csv' });

export const AS_FILE = { responseType: 'blob' } as const;
