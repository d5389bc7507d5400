import type { AddressInfo } from 'node:net';
import fastify, { type FastifyReply, type FastifyRequest } from 'fastify';
import { z } from 'zod';
import { type Endpoint, Mistake, Refusal } from './contract';
import { Control, type Received } from './control';
import { families } from './families';
import { addPages } from './pages';
import { Realtime } from './realtime';
import { createDemoWorld } from './world/demo';
import { publicUser, type World } from './world/world';

const APP_HEADERS = ['app-version-name', 'app-version-code', 'device-id', 'system-name'];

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

const findSession = (world: World, { headers }: FastifyRequest, access: Endpoint['access']) => {
  const token = headers.authorization?.replace(/^Bearer /, '');
  const session = world.sessions.find((one) => one.token === token);
  if (access === 'anyone') return session;
  if (!session) throw new Refusal(401, 'Your session has ended. Please sign in again.');
  if (session.owesCode && access === 'member') {
    throw new Refusal(403, 'Enter the code of your authenticator app.', {
      type: 'TFARequired',
      login: false,
      tokenId: session.token,
    });
  }
  return session;
};

const REFUSED = { title: 'Something went wrong.' };

/** Starts the stand-in service. Port 0 takes a free one. */
export const startService = async (port = 0) => {
  const app = fastify({ forceCloseConnections: true });
  const realtime = new Realtime(app.server);
  const world = {} as World; // filled below, as soon as the address is known
  const origin = () => `http://localhost:${(app.server.address() as AddressInfo).port}`;

  const control: Control = new Control(world, realtime, async (token, request, body) => {
    const [method, path] = request.split(' ');
    const answer = await fetch(`${origin()}${path}`, {
      method,
      headers: {
        authorization: `Bearer ${token}`,
        'x-control': 'true',
        'tl-mobile-app': 'true',
        'x-wick-contract': '2',
        'accept-language': 'en',
        ...Object.fromEntries(APP_HEADERS.map((name) => [name, 'control'])),
        ...(body !== undefined && { 'content-type': 'application/json' }),
      },
      body: body === undefined ? undefined : JSON.stringify(body),
    });
    const text = await answer.text();
    if (!answer.ok) throw new Error(`${request}: ${text}`);
    return JSON.parse(text) as unknown;
  });

  app.removeAllContentTypeParsers();
  app.addContentTypeParser('application/json', { parseAs: 'string' }, (_request, text, done) => {
    try {
      done(null, text === '' ? undefined : JSON.parse(String(text)));
    } catch (error) {
      done(error as Error);
    }
  });
  app.addContentTypeParser('*', { parseAs: 'buffer' }, (_request, bytes, done) => done(null, bytes));

  app.addHook('onRequest', async (request, reply) => {
    reply.header('access-control-allow-origin', '*');
    if (request.method !== 'OPTIONS') return;
    reply.header('access-control-allow-methods', 'GET, POST, PUT, PATCH, DELETE');
    reply.header('access-control-allow-headers', request.headers['access-control-request-headers'] ?? '*');
    reply.header('access-control-max-age', '600');
    await reply.code(204).send();
  });

  const refuse = (request: FastifyRequest, reply: FastifyReply, error: unknown) => {
    const known =
      error instanceof Refusal ? error : new Mistake(500, String((error as Error).stack ?? error));
    // Whoever stops an upload halfway has made no mistake.
    const hasLeft = request.raw.destroyed && !request.raw.complete;
    if (known instanceof Mistake && !hasLeft)
      control.mistakes.push(`${request.method} ${request.url}: ${known.message}`);
    return reply.code(known.status).send({ title: known.message, status: known.status, ...known.details });
  };

  app.setNotFoundHandler((request, reply) =>
    refuse(
      request,
      reply,
      new Mistake(404, `${request.method} ${request.url} is no request of this service.`),
    ),
  );
  app.setErrorHandler((error, request, reply) => refuse(request, reply, error));

  const carryOut = (endpoint: Endpoint, request: FastifyRequest, entry: Received) => {
    checkHeaders(request);
    const session = findSession(world, request, endpoint.access);
    entry.userId = session?.userId;
    const user = world.users.find(({ id }) => id === session?.userId);
    const hasQuery = Object.keys(request.query as object).length > 0;
    const visit = {
      world,
      realtime,
      origin: origin(),
      appAddress: request.headers.origin ? `${request.headers.origin}/` : 'tallowmere://',
      session,
      me: user && publicUser(user),
      params: request.params,
      query: read('query', endpoint.query, hasQuery || endpoint.query ? request.query : undefined),
      body: read('body', endpoint.body, request.body ?? undefined),
    };
    return endpoint.answer(visit as never) ?? {};
  };

  const answer = async (endpoint: Endpoint, request: FastifyRequest, reply: FastifyReply) => {
    const { headers, method: verb, query, body } = request;
    const entry: Received = { verb, path: request.url.split('?')[0], query, body, headers };
    if (headers['x-control']) return reply.send(carryOut(endpoint, request, entry));

    control.received.push(entry);
    const fault = control.takeFault(`${verb} ${entry.path}`);
    const done = !fault || fault.isCarriedOut ? carryOut(endpoint, request, entry) : undefined;
    if (fault?.wait) await control.wait(fault);
    if (fault?.drop) {
      reply.hijack();
      // Cut in the middle of an answer: a browser sends a request again by itself when none has begun.
      reply.raw.writeHead(200, { 'access-control-allow-origin': '*', 'content-length': 1 }).flushHeaders();
      request.raw.socket.destroySoon();
      return;
    }
    if (fault?.status) return reply.code(fault.status).send(fault.body ?? REFUSED);
    return reply.send(done ?? carryOut(endpoint, request, entry));
  };

  for (const endpoint of families) {
    app.route({
      method: endpoint.verb,
      url: endpoint.path,
      handler: (request, reply) => answer(endpoint, request, reply),
    });
  }
  addPages(app, control);

  await app.listen({ port, host: 'localhost' });
  Object.assign(world, createDemoWorld(origin()));

  return {
    port: (app.server.address() as AddressInfo).port,
    control,
    world,
    realtime,
    close: async () => {
      control.release();
      realtime.cut();
      await app.close();
    },
  };
};

export type Service = Awaited<ReturnType<typeof startService>>;
