import type { FastifyInstance, FastifyReply, FastifyRequest } from 'fastify';
import type { Clock } from './clock';
import { Mistake, Refusal } from './contract';
import { spoken } from './spoken';

/** How bodies are read, what browsers ask beforehand, and the form of every refusal. */
export const addHttpRules = (app: FastifyInstance, clock: Clock, onMistake: (text: string) => void) => {
  app.removeAllContentTypeParsers();
  app.addContentTypeParser('application/json', { parseAs: 'string' }, (_request, text, done) => {
    try {
      done(null, text === '' ? undefined : JSON.parse(String(text)));
    } catch {
      done(new Mistake(400, 'The body is no JSON.'));
    }
  });
  // A request without a body may still name the type of one.
  app.addContentTypeParser('*', { parseAs: 'buffer' }, (_request, bytes, done) =>
    done(null, bytes.length > 0 ? bytes : undefined),
  );

  app.addHook('onRequest', async (request, reply) => {
    reply.header('access-control-allow-origin', '*');
    if (request.method !== 'OPTIONS') return;
    reply.header('access-control-allow-methods', 'GET, POST, PUT, PATCH, DELETE');
    reply.header('access-control-allow-headers', request.headers['access-control-request-headers'] ?? '*');
    reply.header('access-control-max-age', '600');
    await reply.code(204).send();
  });

  app.addHook('onSend', async (_request, reply) => {
    reply.header('date', new Date(clock.now()).toUTCString());
    // Browsers keep a header from the app that is not named here.
    reply.header('access-control-expose-headers', 'date');
  });

  const refuse = (request: FastifyRequest, reply: FastifyReply, error: unknown) => {
    const known =
      error instanceof Refusal ? error : new Mistake(500, String((error as Error).stack ?? error));
    // Whoever stops an upload halfway has made no mistake.
    const hasLeft = request.raw.destroyed && !request.raw.complete;
    if (known instanceof Mistake && !hasLeft) onMistake(`${request.method} ${request.url}: ${known.message}`);
    const title = spoken(known.message, request.headers['accept-language']);
    return reply.code(known.status).send({ title, status: known.status, ...known.details });
  };

  app.setNotFoundHandler((request, reply) =>
    refuse(
      request,
      reply,
      new Mistake(404, `${request.method} ${request.url} is no request of this service.`),
    ),
  );
  app.setErrorHandler((error, request, reply) => refuse(request, reply, error));
};
