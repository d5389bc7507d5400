/*
 * Adds to a Fastify app the routes beside the API: pictures, a film, stored files, a sign-in page
 * and calls that steer the running service. The handlers share the one `control` and its `world`,
 * so a change made through a control call shows in later answers. Signing in takes two requests:
 * the page carries its query over into a link, and the linked route trades the mail for a token
 * and redirects with it.
 */
import fs from 'node:fs';
import path from 'node:path';
import type { FastifyInstance } from 'fastify';
import { Mistake } from './contract';
import type { Control } from './control';
import { drawFace, drawScene, pickPicture } from './drawings';
import { PUSHER_KEY } from './realtime';
import { ACCOUNT } from './world/demo';

/** Two seconds, without sound. */
const film = fs.readFileSync(path.join(__dirname, 'world/film.webm'));

/** What others than the API answer: pictures, an identity provider, and the test's hand. */
export const addPages = (app: FastifyInstance, control: Control) => {
  const { world } = control;

  const drawings = { '/pictures/:name': drawScene, '/icons/:name': drawScene, '/faces/:name': drawFace };
  for (const [path, draw] of Object.entries(drawings)) {
    app.get<{ Params: { name: string } }>(path, ({ params: { name } }, reply) => {
      reply.header('cache-control', 'max-age=3600');
      // Read on each request and not once at the start, so photographs that arrive later replace
      // the drawings without new routes.
      const { photographs } = control;
      return photographs.length > 0
        ? reply.type('image/jpeg').send(pickPicture(name, photographs))
        : reply.type('image/svg+xml').send(draw(name));
    });
  }

  app.get('/films/:name', (_request, reply) => reply.type('video/webm').send(film));

  app.get<{ Params: { key: string } }>('/files/:key', (request, reply) => {
    const file = world.files.get(request.params.key);
    return file ? reply.type(file.type).send(file.bytes) : reply.code(404).send();
  });

  app.get('/identity-provider', (request, reply) => {
    const query = request.url.split('?')[1].replaceAll('"', '');
    return reply.type('text/html').send(`<!doctype html><html lang="en">
      <meta name="viewport" content="width=device-width"><link rel="icon" href="data:,"><title>Lantern Books sign-in</title>
      <h1>Lantern Books</h1><a href="/identity-provider/done?${query}">Continue to Tallowmere</a>`);
  });

  app.get<{ Querystring: { mail: string; back: string } }>('/identity-provider/done', (request, reply) => {
    const { mail, back } = request.query;
    return reply.redirect(`${back}token_login?tokenId=${control.signIn(mail)}`);
  });

  app.get('/control/about', () => ({ pusherKey: PUSHER_KEY, account: ACCOUNT }));

  // POST /control/fault with the list of arguments: [{"request": "GET /v1/me", "status": 500}]
  app.post<{ Params: { name: string }; Body: unknown[] }>('/control/:name', async (request, reply) => {
    const { name } = request.params;
    const method = (control as unknown as Record<string, unknown>)[name];
    if (typeof method !== 'function') throw new Mistake(404, `The control has no ${name}.`);
    // The body is the list of arguments, and no body means none. `await` takes plain and
    // asynchronous methods alike, and a method that returns nothing is answered with `{}`.
    return reply.send((await method.apply(control, request.body ?? [])) ?? {});
  });
};
