import { EMPTY, type Observable } from 'rxjs';
import { ApiConfig } from './http/ApiConfig';
import { API_SERVICES } from './http/ApiContainer';
import type { AxiosApiService } from './http/AxiosApiService';
import type { HttpRequest } from './http/httpClient';
import { MobileApiService } from './http/MobileApiService';

jest.mock('./http/defaultApiHeaders', () => ({ DEFAULT_API_HEADERS: {} }));
jest.mock('./http/besideOthers', () => ({ besideOthers: (read: unknown) => read }));

/** Methods with such a name change nothing. */
const READING = /^(get|fetch|find|search|preview|check|validate|suggest|conversations$)/;
const WRITING = ['getLoginLink', 'previewEngageBrandKeyword'];

type Endpoints = Record<string, (...args: unknown[]) => Observable<unknown> | undefined>;

it('every read is given up when no answer comes, also where it is a POST', () => {
  let sent: string[] = [];
  const send =
    (verb: string) =>
    (url: string, { isAbortable = verb === 'get', responseType }: HttpRequest) => {
      if (!isAbortable && responseType !== 'blob') sent.push(`${verb} ${url}`);
      return EMPTY;
    };
  const http = Object.fromEntries(
    ['get', 'post', 'put', 'patch', 'delete'].map((verb) => [verb, send(verb)]),
  );
  const api = new MobileApiService(new ApiConfig('d.example', 'api'), http as unknown as AxiosApiService);
  const waitingForEver = API_SERVICES.flatMap((Service) => {
    const service = new Service({ get: () => api as never }) as unknown as Endpoints;
    return Object.getOwnPropertyNames(Service.prototype).filter((name) => {
      if (!READING.test(name) || WRITING.includes(name)) return false;
      sent = [];
      const ask = (...ids: unknown[]) => service[name]?.(...ids, {}, {}, {}, {})?.subscribe?.();
      try {
        ask('a', 'b');
      } catch (error) {
        // A few take records first, and one is there for other hosts to fill.
        if ((error as Error).message !== 'Method not implemented.') ask({}, {});
      }
      return sent.length > 0;
    });
  });
  expect(waitingForEver).toEqual([]);
});
