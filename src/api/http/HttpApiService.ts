import { type ApiConfig, resolveApiOrigin } from './ApiConfig';
import { toPathSegment } from './toPathSegment';

export enum HTTPApiMethod {
  get,
  post,
  put,
  delete,
  patch,
}

export const HTTP_BAD_REQUEST = 400;
export const HTTP_FORBIDDEN = 403;
export const HTTP_NOT_FOUND = 404;
export const HTTP_TOO_MANY_REQUESTS = 429;

export type PathParams = Readonly<Record<string, string | number | undefined>>;

/** Knows where the API lives. Also the token under which the container holds the service's client. */
export class HttpApiService {
  constructor(readonly apiConfig: ApiConfig) {}

  /** Each parameter fills the first placeholder of its name; a placeholder without a value stays. */
  getUrl(pathTpl: string, pathParams: PathParams = {}, apiPrefix?: string) {
    const filled = new Set<string>();
    const path = pathTpl.replace(/\{([^{}]+)\}/g, (placeholder, key: string) => {
      const value = Object.hasOwn(pathParams, key) ? pathParams[key] : undefined;
      if (value === undefined || value === null || filled.has(key)) return placeholder;
      filled.add(key);
      return toPathSegment(value);
    });
    return `${resolveApiOrigin(this.apiConfig, apiPrefix)}${path.startsWith('/') ? '' : '/'}${path}`;
  }
}
