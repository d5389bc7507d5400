import { createServer, type IncomingMessage, type Server, type ServerResponse } from 'node:http';
import type { AddressInfo } from 'node:net';
import { firstValueFrom, lastValueFrom, type Observable } from 'rxjs';
import { EntityApiService } from '../commonServices';
import { StorageAppApiService } from '../storageAppServices';
import { ApiConfig } from './ApiConfig';
import type { ApiError } from './ApiError';
import { AxiosApiService } from './AxiosApiService';
import { createEarlyClient, createHttpClient } from './httpClient';
import { MobileApiService } from './MobileApiService';
import { mendingClient } from './mendingClient';

jest.mock('./defaultApiHeaders', () => ({ DEFAULT_API_HEADERS: {} }));

interface Seen {
  line: string;
  headers: IncomingMessage['headers'];
  body: string;
}

let server: Server;
let port: number;
let seen: Seen[] = [];
let answer: (response: ServerResponse) => void;

const send = (status: number, body = '', type = 'application/json') => {
  answer = (response) => response.writeHead(status, { 'Content-Type': type }).end(body);
};

beforeAll(async () => {
  server = createServer(async (request, response) => {
    let body = '';
    for await (const chunk of request) body += chunk;
    seen.push({ line: `${request.method} ${request.url}`, headers: request.headers, body });
    answer(response);
  });
  await new Promise<void>((listening) => server.listen(0, 'localhost', listening));
  port = (server.address() as AddressInfo).port;
});
afterAll(() => {
  server.close();
  server.closeAllConnections();
});
beforeEach(() => {
  seen = [];
  send(200, '{}');
});

const createClient = (longestReadMs?: number) =>
  createHttpClient({ getHeaders: () => ({ Authorization: 'Bearer app', Own: '1' }), longestReadMs });

const createApi = (
  host = `localhost:${port}`,
  longestReadMs?: number,
  client = createClient(longestReadMs),
) => new MobileApiService(new ApiConfig(host, 'api'), new AxiosApiService(client));

const createAppApi = () => createApi(undefined, undefined, mendingClient(createClient()));

const failure = (stream: ReturnType<MobileApiService['get']>) =>
  lastValueFrom(stream).then(
    () => Promise.reject(new Error('It did not fail.')),
    (error: ApiError) => error,
  );

it('writes requests as the service reads them', async () => {
  const api = createApi();
  const form = new FormData();
  form.append('key', 'v');
  const query = { a: 1, b: null, c: false, d: undefined, ids: ['x', 'y'], text: 'ü & +' };
  await firstValueFrom(api.get('/v1/x?limit=200', {}, query));
  await firstValueFrom(api.post('/v1/x', {}, { userOrGroupIds: ['g'], URNs: ['u'] }));
  await firstValueFrom(api.post('/v1/x'));
  await firstValueFrom(api.put('/v1/x', {}, form, { headers: { authorization: 'Bearer own' } }));
  expect(decodeURIComponent(seen[0].line)).toBe('GET /v1/x?limit=200&a=1&c=false&ids[]=x&ids[]=y&text=ü & +');
  expect(seen[0].line).toContain('%26%20%2B');
  expect(seen[1]).toMatchObject({
    body: '{"userOrGroupIds":["g"]}',
    headers: { 'content-type': 'application/json' },
  });
  expect(seen[2].body).toBe('');
  expect(seen[3].headers).toMatchObject({ authorization: 'Bearer own', own: '1' });
  expect(seen[3].headers['content-type']).toMatch(/^multipart\/form-data; boundary=/);
});

it.each([
  ['a record', 404, '{"title":"Gone"}', 'SERVER', { title: 'Gone' }],
  ['an empty record', 400, '{}', 'SERVER', {}],
  ['nothing', 500, '', 'OTHERS', undefined],
])('turns a refusal with %s into an ApiError', async (_why, status, body, errorType, error) => {
  send(status, body);
  const refusal = await failure(createApi().get('/x'));
  expect([refusal.httpStatusCode, refusal.errorType, refusal.error]).toEqual([status, errorType, error]);
});

it.each([
  ['a pin whose options say nothing', { id: 'p', content: { pinterestOptions: {} } }],
  ['fields by short ids', { id: 'p', customFields: { 12: 'x', 40: 'y' } }],
  ['counts by folder', { data: { 12: 3, 40: 5 } }],
  ['permissions by channel', { data: { 12: ['POST_CREATE'], 13: [] } }],
  ['comments by post', { data: { 12: [{ id: 's' }], 15: [] } }],
  ['figures by hour and year', { byHour: { 9: 3, 17: 8 }, byYear: { 2023: 5 } }],
  ['a row with an empty cell', { rows: [['Tea', null, '12 EUR']] }],
  ['a post that nobody has seen yet', { id: 'p', insights: {} }],
  ['a top folder', { id: 'f', parent: null }],
])('hands on %s word for word, to pages and to other hosts', async (_what, said) => {
  send(200, JSON.stringify(said));
  for (const api of [createApi(), createAppApi()]) {
    expect(JSON.stringify(await firstValueFrom(api.get('/x')))).toBe(JSON.stringify(said));
  }
});

it('brings what the service is careless about into shape for pages alone', async () => {
  const said = { title: {}, tags: { 0: 'a', 4: null }, createdBy: {} };
  send(200, JSON.stringify(said));
  expect(await firstValueFrom(createApi().get('/x'))).toEqual(said);
  expect(await firstValueFrom(createAppApi().get('/x'))).toEqual({
    title: null,
    tags: ['a'],
    createdBy: null,
  });
});

it('ends with a failure when the answer cannot be taken apart', async () => {
  send(200, `${'{"a":['.repeat(5000)}1${']}'.repeat(5000)}`);
  expect(await failure(createAppApi().get('/x'))).toMatchObject({ name: 'ApiError' });
});

it('tells a lost connection, the page of a captive portal and a bad id from refusals', async () => {
  send(200, '<!DOCTYPE html><title>Free Wi-Fi</title>');
  expect(await failure(createApi().post('/x'))).toMatchObject({ name: 'ApiError' });
  answer = (response) => response.destroy();
  expect(await failure(createApi().get('/x'))).toMatchObject({ errorType: 'NETWORK' });
  expect(await failure(createApi().get('/x/{id}', { id: '..' }))).toMatchObject({
    name: 'ApiError',
    errorType: 'OTHERS',
  });
});

it('gives up a read without an answer, and waits as long as a write needs', async () => {
  const api = createApi(undefined, 20);
  answer = (response) => setTimeout(() => response.end('{}'), 100);
  expect(await failure(api.get('/x'))).toMatchObject({ errorType: 'NETWORK' });
  await expect(firstValueFrom(api.post('/x'))).resolves.toEqual({});
});

it('hands on a text that calls itself one', async () => {
  send(200, 'a,b', 'text/csv');
  expect(await firstValueFrom(createApi().get('/x'))).toBe('a,b');
});

it.each(['busy', '', 'null'])('takes "%s" for no record, whatever the status says', async (body) => {
  send(200, body);
  expect(await failure(createApi().get('/x'))).toMatchObject({ name: 'ApiError' });
  const nothing$ = createApi().get('/v1/dropbox_account');
  if (body !== 'busy') expect(await firstValueFrom(nothing$)).toBeFalsy();
});

it.each(['{"data":{}}', '{"data":null}', '{}'])('takes %s for no list', async (body) => {
  send(200, body);
  const entityApi = new EntityApiService({ get: () => createApi() as never });
  expect(await failure(entityApi.getTags('e1'))).toMatchObject({ name: 'ApiError' });
});

it('a member who has connected no storage has no account, which is no failure', async () => {
  send(200, 'null');
  const storageApi = new StorageAppApiService({ get: () => createApi() as never });
  expect(await firstValueFrom(storageApi.getAppAccount('dropbox'))).toBeFalsy();
});

it('asks for a read once more that failed in passing, and sends no write again', async () => {
  const api = createApi();
  const answers = (statuses: number[]) => {
    answer = (response) => response.writeHead(statuses.shift() ?? 500).end('{}');
  };
  answers([503, 200]);
  await expect(firstValueFrom(api.get('/x'))).resolves.toEqual({});
  for (const status of [403, 500]) {
    answers([status, 200]);
    expect((await failure(api.get('/x'))).httpStatusCode).toBe(status);
  }
  answers([503, 200]);
  expect((await failure(api.post('/x'))).httpStatusCode).toBe(503);
  expect(seen).toHaveLength(5);
});

it('keeps no secret of the request in its error', async () => {
  send(401, '{"title":"No"}');
  const error = await failure(createApi().post('/login', {}, { pass: 'hunter2' }));
  const everything = JSON.stringify(error) + JSON.stringify(Object.entries(error)) + error.stack;
  expect(everything).not.toMatch(/hunter2|Bearer/);
});

it('stops a read that nobody waits for, and lets a write arrive', async () => {
  const api = createApi();
  const outcome = (stream: ReturnType<MobileApiService['get']>, answerAfterMs = 10_000) =>
    new Promise((resolve) => {
      answer = (response) => {
        const answering = setTimeout(() => response.end('{}'), answerAfterMs);
        response.on('close', () => {
          clearTimeout(answering);
          resolve(response.writableEnded ? 'answered' : 'stopped');
        });
        leaving.unsubscribe();
      };
      const leaving = stream.subscribe();
    });
  expect(await outcome(api.get('/x'))).toBe('stopped');
  expect(await outcome(api.post('/x'), 30)).toBe('answered');
  expect(await outcome(api.post('/v1/stories_query'))).toBe('stopped');
});

const early = (name = 'app') => {
  const client = createEarlyClient(() => ({ Authorization: `Bearer ${name}` }));
  return new MobileApiService(new ApiConfig(`localhost:${port}`, 'api'), new AxiosApiService(client));
};

it('an early read goes to the first who asks the same in the same name', async () => {
  const api = createApi();
  const expectSent = async (count: number, question: Observable<unknown>) => {
    await firstValueFrom(question);
    expect(seen).toHaveLength(count);
  };
  await expectSent(1, early().get('/v1/me'));
  await expectSent(1, api.get('/v1/me'));
  await expectSent(2, api.get('/v1/me'));

  await expectSent(3, early('somebody else').get('/v1/me'));
  await expectSent(4, api.get('/v1/me'));

  await expectSent(5, early().post('/v1/stories_query', {}, { state: 'OPEN' }));
  await expectSent(6, api.post('/v1/stories_query', {}, { state: 'CLOSED' }));
  await expectSent(6, api.post('/v1/stories_query', {}, { state: 'OPEN' }));

  send(401, '{"type":"Unauthorized"}');
  expect(await failure(early().get('/v1/me'))).toBeDefined();
  expect(await failure(api.get('/v1/me'))).toMatchObject({ httpStatusCode: 401 });
  expect(seen).toHaveLength(7);

  send(503, '{}');
  await failure(early().get('/v1/me'));
  send(200, '{}');
  // What failed in passing is asked for once more, like any read.
  await expectSent(9, api.get('/v1/me'));
});

it.each<[what: string, happen: (api: MobileApiService) => unknown]>([
  ['a change was confirmed', (api) => firstValueFrom(api.post('/v1/posts/p/approve'))],
  [
    'the answer to a change was lost',
    (api) => {
      answer = (response) => response.destroy();
      return failure(api.delete('/v1/posts/p'));
    },
  ],
  // The timers of an Android phone sleep with it.
  ['a night has passed', () => jest.spyOn(Date, 'now').mockReturnValue(Date.now() + 8 * 3_600_000)],
])('nobody takes an early read once %s', async (_what, happen) => {
  const api = createApi();
  await firstValueFrom(early().get('/v1/posts'));
  await happen(api);
  send(200, '{}');
  await firstValueFrom(api.get('/v1/posts'));
  jest.restoreAllMocks();
  expect(seen.filter(({ line }) => line.endsWith('/v1/posts'))).toHaveLength(2);
});
