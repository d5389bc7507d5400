import { HTTP_NOT_FOUND } from './HttpApiService';

/** The caller deals with every refusal itself. */
export const HANDLES_ALL = { handledErrorStatuses: 'all' } as const;

/** The record may be gone. */
export const HANDLES_NOT_FOUND = { handledErrorStatuses: [HTTP_NOT_FOUND] };

export const AS_FILE = { responseType: 'blob' } as const;

/** Lists answer the same request with a file when it asks for one. */
export const withCsvExport = (request: object) => ({ ...request, export: 'csv' });
