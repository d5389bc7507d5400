import type { AddressInfo } from 'node:net';
import fastify, { type FastifyReply, type FastifyRequest } from 'fastify';
import { APP_HEADERS, carryOut, findUserId } from './carryOut';
import type { Endpoint } from './contract';
import { Control, type Received } from './control';
import { families } from './families';
import { addHttpRules } from './http';
import { addPages } from './pages';
import { Realtime } from './realtime';
import { createDemoWorld } from './world/demo';
import type { World } from './world/world';

const REFUSED = { title: 'Something went wrong.' };

/** Sends a request to the service itself, as the app would, for a member who has no browser here. */
const sendAs = async (origin: string, token: string, request: string, body?: unknown) => {
  const [method, path] = request.split(' ');
  const answer = await fetch(`${origin}${path}`, {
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
};

/** Starts the stand-in service. Port 0 takes a free one. */
export const startService = async (port = 0) => {
  const app = fastify({ forceCloseConnections: true });
  const realtime = new Realtime(app.server);
  const world = {} as World; // filled below, as soon as the address is known
  const origin = () => `http://localhost:${(app.server.address() as AddressInfo).port}`;

  const control = new Control(world, realtime, (...request) => sendAs(origin(), ...request));
  addHttpRules(app, (text) => control.mistakes.push(text));

  const answer = async (endpoint: Endpoint, request: FastifyRequest, reply: FastifyReply) => {
    const { headers, method: verb, query, body } = request;
    const carry = () => carryOut(endpoint, request, { world, realtime, origin: origin() });
    if (headers['x-control']) return reply.send(carry());

    const userId = findUserId(world, request);
    const entry: Received = { verb, path: request.url.split('?')[0], query, body, headers, userId };
    control.received.push(entry);
    const fault = control.takeFault(`${verb} ${entry.path}`);
    const done = !fault || fault.isCarriedOut ? carry() : undefined;
    if (fault?.wait) await control.wait(fault);
    if (fault?.drop) {
      reply.hijack();
      // Cut in the middle of an answer: a browser sends a request again by itself when none has begun.
      reply.raw.writeHead(200, { 'access-control-allow-origin': '*', 'content-length': 1 }).flushHeaders();
      request.raw.socket.destroySoon();
      return;
    }
    if (fault?.status) return reply.code(fault.status).send(fault.body ?? REFUSED);
    return reply.send(done ?? carry());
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
