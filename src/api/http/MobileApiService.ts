import { defer, type Observable, throwError } from 'rxjs';
import { isLocalDomain } from '@/shared/utils/isSecureUrl';
import type { ApiConfig } from './ApiConfig';
import { ApiError } from './ApiError';
import type { AxiosApiService } from './AxiosApiService';
import { besideOthers } from './besideOthers';
import { HTTPApiMethod, HttpApiService, type PathParams } from './HttpApiService';
import type { HttpRequest } from './httpClient';
import { BESIDE_OTHERS, kindOf } from './readPaths';
import { withoutLegacyRequestKeys } from './withoutLegacyRequestKeys';

export interface ApiRequestOptions
  extends Pick<HttpRequest, 'headers' | 'responseType' | 'onUploadProgress'> {
  /** Statuses that the caller deals with itself; the stream fails with them all the same. */
  handledErrorStatuses?: 'all' | readonly number[];
}

export interface ApiCallRequest {
  method: HTTPApiMethod;
  pathTpl?: string;
  pathTplParams?: PathParams;
  apiPrefix?: string;
  /** Used as it stands when there is no template. */
  url?: string;
  body?: unknown;
  queryParams?: object;
  reqOptions?: ApiRequestOptions;
}

/** Sends the requests of every endpoint class. The streams send once per subscription. */
export class MobileApiService extends HttpApiService {
  constructor(
    apiConfig: ApiConfig,
    private readonly api: AxiosApiService,
  ) {
    super(apiConfig);
  }

  get<Body>(pathTpl: string, pathParams?: PathParams, query?: object, options?: ApiRequestOptions) {
    const answer$ = this.send(pathTpl, pathParams, (url) =>
      this.api.get<Body>(url, { params: query, ...kindOf(pathTpl), ...options }),
    );
    return BESIDE_OTHERS.has(pathTpl) ? besideOthers(answer$) : answer$;
  }

  post<Body>(pathTpl: string, pathParams?: PathParams, body?: unknown, options?: ApiRequestOptions) {
    const data = withoutLegacyRequestKeys(body);
    return this.send(pathTpl, pathParams, (url) =>
      this.api.post<Body>(url, { data, ...kindOf(pathTpl), ...options }),
    );
  }

  put<Body>(pathTpl: string, pathParams?: PathParams, body?: unknown, options?: ApiRequestOptions) {
    const data = withoutLegacyRequestKeys(body);
    return this.send(pathTpl, pathParams, (url) => this.api.put<Body>(url, { data, ...options }));
  }

  patch<Body>(pathTpl: string, pathParams?: PathParams, body?: unknown, options?: ApiRequestOptions) {
    const data = withoutLegacyRequestKeys(body);
    return this.send(pathTpl, pathParams, (url) => this.api.patch<Body>(url, { data, ...options }));
  }

  delete<Body>(pathTpl: string, pathParams?: PathParams, query?: object, options?: ApiRequestOptions) {
    return this.send(pathTpl, pathParams, (url) => this.api.delete<Body>(url, { params: query, ...options }));
  }

  jsonp(_url: string, _callbackParameter: string): never {
    throw new Error('Method not implemented.');
  }

  call<Body>(request: ApiCallRequest): Observable<Body> | undefined {
    const { method, pathTpl = '', pathTplParams, apiPrefix, body, queryParams: params, reqOptions } = request;
    const url = 'pathTpl' in request ? this.getUrl(pathTpl, pathTplParams, apiPrefix) : (request.url ?? '');
    switch (method) {
      case HTTPApiMethod.get:
      case HTTPApiMethod.delete:
        return this.api[method === HTTPApiMethod.get ? 'get' : 'delete']<Body>(url, {
          params,
          ...reqOptions,
        });
      case HTTPApiMethod.post:
      case HTTPApiMethod.put:
      case HTTPApiMethod.patch: {
        const verb = HTTPApiMethod[method] as 'post' | 'put' | 'patch';
        return this.api[verb]<Body>(url, { data: withoutLegacyRequestKeys(body), params, ...reqOptions });
      }
      default:
        return undefined;
    }
  }

  override getUrl(pathTpl: string, pathParams?: PathParams, apiPrefix?: string) {
    const scheme = isLocalDomain(this.apiConfig.baseDomain) ? 'http:' : 'https:';
    return `${scheme}${super.getUrl(pathTpl, pathParams, apiPrefix)}`;
  }

  private send<Body>(
    pathTpl: string,
    pathParams: PathParams | undefined,
    verb: (url: string) => Observable<Body>,
  ) {
    return defer(() => {
      try {
        return verb(this.getUrl(pathTpl, pathParams));
      } catch (error) {
        return throwError(() => new ApiError(error));
      }
    });
  }
}
