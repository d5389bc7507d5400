import type { FastifyRequest } from 'fastify';
import { z } from 'zod';
import type { Clock } from './clock';
import { type Endpoint, Mistake, Refusal } from './contract';
import type { Realtime } from './realtime';
import { publicUser, type User, type World } from './world/world';

/** What every request of the app says about the phone that sends it. */
export const APP_HEADERS = ['app-version-name', 'app-version-code', 'device-id', 'system-name'];

const checkHeaders = ({ headers }: FastifyRequest) => {
  const wrong = APP_HEADERS.filter((name) => !headers[name] || headers[name] === 'undefined');
  if (headers['tl-mobile-app'] !== 'true') wrong.push('tl-mobile-app');
  if (headers['x-wick-contract'] !== '2') wrong.push('x-wick-contract');
  if (!['en', 'ja'].includes(headers['accept-language'] ?? '')) wrong.push('accept-language');
  if (wrong.length > 0) throw new Mistake(400, `These headers are missing or wrong: ${wrong.join(', ')}.`);
};

const read = (what: string, shape: z.ZodType | undefined, value: unknown) => {
  const result = (shape ?? z.undefined()).safeParse(value);
  if (result.success) return result.data;
  throw new Mistake(400, `The ${what} is wrong. ${z.prettifyError(result.error)}`);
};

const readForm = async ({ headers, body }: FastifyRequest) => {
  if (headers.authorization) throw new Mistake(400, 'The storage was sent the token of a member.');
  if (!Buffer.isBuffer(body)) throw new Mistake(400, 'The storage takes forms only.');
  const answer = new Response(body as BodyInit, {
    headers: { 'content-type': headers['content-type'] ?? '' },
  });
  return [...((await answer.formData()) as unknown as Iterable<[string, string | File]>)];
};

const ENDED = 'Your session has ended. Please sign in again.';

const findSession = (world: World, { headers, url }: FastifyRequest, access: Endpoint['access']) => {
  const token = /^Bearer (.+)$/.exec(headers.authorization ?? '')?.[1];
  const session = world.sessions.find((one) => one.token === token);
  if (access === 'anyone') return session;
  if (!session) throw new Refusal(401, ENDED);
  if (session.owesCode && access === 'member') {
    if (session.isStranger && url !== '/v1/me') throw new Refusal(401, ENDED);
    throw new Refusal(403, 'Enter the code of your authenticator app.', {
      type: 'TFARequired',
      login: false,
      tokenId: session.token,
    });
  }
  return session;
};

export const findUserId = (world: World, request: FastifyRequest) =>
  findSession(world, request, 'anyone')?.userId;

/** Checks a request against its endpoint, and gives the answer. */
export const carryOut = (
  endpoint: Endpoint,
  request: FastifyRequest,
  { world, ...rest }: { world: World; clock: Clock; realtime: Realtime; origin: string },
) => {
  if (endpoint.access === 'storage') {
    return readForm(request).then((body) => endpoint.answer({ world, ...rest, body } as never));
  }
  checkHeaders(request);
  if (Buffer.isBuffer(request.body)) throw new Mistake(400, 'The body must be sent as application/json.');
  const session = findSession(world, request, endpoint.access);
  const user = world.users.find(({ id }) => id === session?.userId);
  const hasQuery = Object.keys(request.query as object).length > 0;
  const visit = {
    world,
    ...rest,
    appAddress: request.headers.origin ? `${request.headers.origin}/` : 'tallowmere://',
    session,
    // Its texts come in the language of the phone that asks.
    me: user && { ...publicUser(user), language: request.headers['accept-language'] as User['language'] },
    params: request.params,
    query: read('query', endpoint.query, hasQuery || endpoint.query ? request.query : undefined),
    body: read('body', endpoint.body, request.body ?? undefined),
  };
  const answer = endpoint.answer(visit as never);
  return answer === undefined ? {} : answer;
};
