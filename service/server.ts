import { once } from 'node:events';
import { request as ask, type IncomingMessage } from 'node:http';
import type { AddressInfo } from 'node:net';
import fastify, { type FastifyReply, type FastifyRequest } from 'fastify';
import { APP_HEADERS, carryOut, findUserId } from './carryOut';
import { Clock } from './clock';
import type { Endpoint } from './contract';
import { Control, type Held, type Received } from './control';
import { families } from './families';
import { addHttpRules } from './http';
import { wakeLater } from './inbox/changes';
import { addPages } from './pages';
import { sendLater } from './publish/life';
import { Realtime } from './realtime';
import { slowBody } from './slowBody';
import { writeCarelessly } from './weather';
import { createDemoWorld } from './world/demo';
import type { World } from './world/world';

const REFUSED = { title: 'Something went wrong.' };

/** Films are large. */
const LARGEST_BODY = 2 * 1024 ** 3;

const pathOf = ({ url }: FastifyRequest) => url.split('?')[0];

/** An answer as it is sent. Record by record, a list of a thousand takes half as long as in one piece. */
const toBytes = (answer: unknown) => {
  const { data, ...rest } = (answer ?? {}) as { data?: unknown };
  if (!Array.isArray(data)) return Buffer.from(JSON.stringify(answer));
  const start = JSON.stringify({ ...rest, data: [] }).slice(0, -']}'.length);
  const records = data.map((record, i) => (i === 0 ? '' : ',') + JSON.stringify(record));
  return Buffer.concat([start, ...records, ']}'].map((text) => Buffer.from(text)));
};

/** Starts the stand-in service. Port 0 takes a free one. */
export const startService = async (port = 0, clock = new Clock()) => {
  const app = fastify({ forceCloseConnections: true, bodyLimit: LARGEST_BODY });
  const realtime = new Realtime(app.server);
  const world = {} as World; // filled below, as soon as the address is known
  let open = () => {};
  const isFilled = new Promise<void>((resolve) => {
    open = resolve;
  });
  app.addHook('onRequest', () => isFilled);
  const origin = () => `http://localhost:${(app.server.address() as AddressInfo).port}`;

  /** Sends a request as the app would, for a member who has no browser here. */
  const sendAs = async (token: string, request: string, body?: unknown) => {
    const [method, path] = request.split(' ');
    // Not by `fetch`, which does nothing where the toolkit of phones is tested.
    const sending = ask(`${origin()}${path}`, {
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
    });
    sending.end(body === undefined ? undefined : JSON.stringify(body));
    const [answer] = (await once(sending, 'response')) as [IncomingMessage];
    const text = Buffer.concat(await answer.toArray()).toString();
    if (answer.statusCode! >= 400) throw new Error(`${request}: ${text}`);
    return text ? (JSON.parse(text) as unknown) : undefined;
  };

  const control = new Control(world, clock, realtime, sendAs);
  addHttpRules(app, clock, (text) => control.mistakes.push(text));

  const faults = new WeakMap<FastifyRequest, Held>();
  const answer = async (endpoint: Endpoint, request: FastifyRequest, reply: FastifyReply) => {
    const { headers, method: verb, query, body } = request;
    clock.catchUp();
    // Written down at once: an answer that comes late must not know what has changed meanwhile.
    const carry = async (noteSuccess?: () => void) => {
      const done = await carryOut(endpoint, request, { world, clock, realtime, origin: origin() });
      noteSuccess?.();
      if (done === undefined) return undefined;
      return control.isCareless ? Buffer.from(JSON.stringify(done, writeCarelessly)) : toBytes(done);
    };
    const send = (body: Buffer | undefined) =>
      body ? reply.type('application/json').send(body) : reply.code(204).send();
    if (headers['x-control']) return send(await carry());

    const userId = findUserId(world, request);
    const entry: Received = { verb, path: pathOf(request), query, body, headers, userId };
    const fault = faults.get(request);
    if (!fault?.isUnheard) control.received.push(entry);
    const isCarriedOut = !fault || fault.isCarriedOut;
    const done = isCarriedOut ? await carry(control.watch?.(entry)) : undefined;
    if (fault?.wait) await control.wait(fault);
    if (fault?.drop) {
      reply.hijack();
      // Cut in the middle of an answer: a browser sends a request again by itself when none has begun.
      reply.raw.writeHead(200, { 'access-control-allow-origin': '*', 'content-length': 1 }).flushHeaders();
      request.raw.socket.destroySoon();
      return;
    }
    if (fault?.status) return reply.code(fault.status).send(fault.body ?? REFUSED);
    return send(isCarriedOut ? done : await carry(control.watch?.(entry)));
  };

  for (const endpoint of families) {
    app.route({
      method: endpoint.verb,
      url: endpoint.path,
      preParsing: async (request, _reply, body) => {
        if (request.headers['x-control']) return body;
        const fault = control.takeFault(`${request.method} ${pathOf(request)}`);
        if (!fault) return body;
        faults.set(request, fault);
        if (!fault.bytesPerSecond && !fault.cutAfter) return body;
        return body.pipe(slowBody(fault, () => request.raw.socket.destroy()));
      },
      handler: (request, reply) => answer(endpoint, request, reply),
    });
  }
  addPages(app, control);

  await app.listen({ port, host: 'localhost' });
  Object.assign(world, createDemoWorld(origin(), clock));
  for (const conversation of world.conversations.where(({ state }) => state === 'SNOOZED')) {
    wakeLater({ clock, realtime }, conversation);
  }

  for (const post of world.posts.where(({ state }) => state === 'SCHEDULED')) {
    sendLater({ world, clock, realtime }, post);
  }

  open();

  return {
    port: (app.server.address() as AddressInfo).port,
    control,
    world,
    clock,
    realtime,
    close: async () => {
      control.release();
      realtime.cut();
      await app.close();
    },
  };
};

export type Service = Awaited<ReturnType<typeof startService>>;
