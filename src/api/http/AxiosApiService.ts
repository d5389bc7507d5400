import { map, type Observable } from 'rxjs';
import { DEFAULT_API_HEADERS } from './defaultApiHeaders';
import { createHttpClient, type HttpClient, type HttpRequest } from './httpClient';

/** Gives the body of each answer. Settings are laid over method and address, so their keys win. */
export class AxiosApiService {
  constructor(
    private readonly client: HttpClient = createHttpClient({
      getHeaders: () => ({ ...DEFAULT_API_HEADERS }),
    }),
  ) {}

  get<Body>(url: string, settings?: HttpRequest) {
    return this.request<Body>({ method: 'get', url, ...settings });
  }

  post<Body>(url: string, settings?: HttpRequest) {
    return this.request<Body>({ method: 'post', url, ...settings });
  }

  put<Body>(url: string, settings?: HttpRequest) {
    return this.request<Body>({ method: 'put', url, ...settings });
  }

  patch<Body>(url: string, settings?: HttpRequest) {
    return this.request<Body>({ method: 'patch', url, ...settings });
  }

  delete<Body>(url: string, settings?: HttpRequest) {
    return this.request<Body>({ method: 'delete', url, ...settings });
  }

  request<Body>(settings: HttpRequest): Observable<Body> {
    return this.client.request<Body>(settings).pipe(map(({ data }) => data));
  }
}
