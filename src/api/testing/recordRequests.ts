import { lastValueFrom, type Observable, of } from 'rxjs';
import type { Injector } from '@/api/http/AbstractModelApiService';
import { ApiConfig } from '@/api/http/ApiConfig';
import type { AxiosApiService } from '@/api/http/AxiosApiService';
import type { HttpRequest } from '@/api/http/httpClient';
import { MobileApiService } from '@/api/http/MobileApiService';

export interface SentRequest {
  /** Verb and path, with the ids filled in. */
  line: string;
  query?: object;
  body?: unknown;
}

/** Lets an endpoint class send its requests to a list. Answers are given in turn, the last one again and again. */
export const recordRequests = async <Service, Result>(
  Service: new (injector: Injector) => Service,
  call: (service: Service) => Observable<Result>,
  answers: unknown[] = [{ data: [] }],
) => {
  const sent: SentRequest[] = [];
  const verb = (name: string) => (url: string, settings: HttpRequest) => {
    const { params, data } = settings;
    const line = `${name} ${url.replace('https://api.d.example', '')}`;
    sent.push({ line, ...(params && { query: params }), ...(data !== undefined && { body: data }) });
    return of(answers[Math.min(sent.length, answers.length) - 1]);
  };
  const http = Object.fromEntries(
    ['get', 'post', 'put', 'patch', 'delete'].map((name) => [name, verb(name.toUpperCase())]),
  ) as unknown as AxiosApiService;
  const api = new MobileApiService(new ApiConfig('d.example', 'api'), http);
  const result = await lastValueFrom(call(new Service({ get: () => api as never })));
  return { sent, result };
};
