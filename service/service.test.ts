import Pusher from 'pusher-js';
import { askService } from './askForTests';
import { PUSHER_KEY } from './realtime';
import { type Service, startService } from './server';

let service: Service;
beforeEach(async () => {
  service = await startService();
});
afterEach(() => service.close());

const ask = (request: string, body?: unknown, more?: Record<string, string>) =>
  askService(service, request, body, more);
const as = (mail: string) => ({ authorization: `Bearer ${service.control.signIn(mail)}` });

it.each([
  ['an unknown path', 'GET /v1/nonsense', undefined, {}, 404],
  ['another verb', 'PUT /login', { mail: 'a', pass: 'b' }, {}, 404],
  ['a missing header', 'POST /login', { mail: 'a', pass: 'b' }, { 'x-wick-contract': '' }, 400],
  ['an unknown field', 'POST /login', { email: 'a', pass: 'b' }, {}, 400],
  ['a form', 'POST /login', { mail: 'a', pass: 'b' }, { 'content-type': 'text/plain' }, 400],
])('refuses %s and keeps it as a mistake', async (_why, request, body, more, status) => {
  const answer = await ask(request, body, more as Record<string, string>);
  expect(answer.status).toBe(status);
  expect(service.control.mistakes).toEqual([expect.stringContaining(request)]);
});

it('asks for the second factor before it shows anything', async () => {
  const { status, body } = await ask('POST /login', {
    mail: 'toru@hoshino.example',
    pass: 'tea for the whole team',
  });
  expect([status, body.type]).toEqual([403, 'TFARequired']);
  const pending = { authorization: `Bearer ${body.tokenId}` };
  expect((await ask('GET /v1/me', undefined, pending)).body.type).toBe('TFARequired');
  expect((await ask('POST /user_tfa_verify', { code: '000000' }, pending)).status).toBe(403);
  expect((await ask('POST /user_tfa_verify', { code: '246810' }, pending)).body.login).toBe(true);
  expect((await ask('GET /v1/me', undefined, pending)).body.id).toBe('toru');
  expect(service.control.mistakes).toEqual([]);
});

it('holds an answer back until it is released', async () => {
  service.control.fault({ request: 'GET /v1/spaces', wait: true });
  const answers: string[] = [];
  const me = as('aiko@hoshino.example');
  const held = ask('GET /v1/spaces', undefined, me).then(() => answers.push('spaces'));
  await ask('GET /v1/me', undefined, me).then(() => answers.push('me'));
  service.control.release();
  await held;
  expect(answers).toEqual(['me', 'spaces']);
});

it('takes uploads slowly, cuts them halfway, and gives the storage no token', async () => {
  const { url } = (
    await ask(
      'POST /v1/spaces/space_world/media_credentials',
      {
        contentType: 'image/png',
        fileName: 'tea.png',
        context: 'compose',
      },
      as('emma@hoshino.example'),
    )
  ).body;
  const upload = (more?: Record<string, string>) => {
    const form = new FormData();
    form.append('key', 'k');
    form.append('policy', 'p');
    form.append('file', new Blob([new Uint8Array(200_000)], { type: 'image/png' }), 'tea.png');
    return fetch(url, { method: 'POST', body: form, headers: more });
  };
  service.control.fault({ request: 'POST /storage', cutAfter: 100_000, times: 1 });
  await expect(upload()).rejects.toThrow();
  expect(service.world.files.size).toBe(0);

  service.control.fault({ request: 'POST /storage', bytesPerSecond: 1_000_000, times: 1 });
  const start = performance.now();
  expect((await upload()).status).toBe(204);
  expect(performance.now() - start).toBeGreaterThan(150);
  expect(service.world.files.get('k')?.bytes.length).toBe(200_000);

  expect((await upload(as('emma@hoshino.example'))).status).toBe(400);
  expect(service.control.mistakes).toEqual([expect.stringContaining('token of a member')]);
});

const connect = (mail: string) =>
  new Pusher(PUSHER_KEY, {
    cluster: '',
    wsHost: 'localhost',
    wsPort: service.port,
    forceTLS: false,
    enabledTransports: ['ws'],
    channelAuthorization: {
      transport: 'ajax',
      endpoint: '',
      customHandler: ({ socketId, channelName }, done) => {
        void ask('POST /pusher/auth', { socket_id: socketId, channel_name: channelName }, as(mail)).then(
          ({ status, body }) => (status === 200 ? done(null, body) : done(new Error(body.title), null)),
        );
      },
    },
  });

const once = (pusher: Pusher, channel: string, event: string) =>
  new Promise<[any, any]>((resolve) => {
    pusher.subscribe(channel).bind(event, (data: unknown, metadata: unknown) => resolve([data, metadata]));
  });

it('lets members meet in a presence channel, speak there, and hear what others change', async () => {
  const channel = 'presence-s_space_world';
  const [aiko, nora] = [connect('aiko@hoshino.example'), connect('nora@hoshino.example')];
  try {
    const [{ me, members }] = await once(aiko, channel, 'pusher:subscription_succeeded');
    expect([me.id, Object.keys(members)]).toEqual(['aiko', ['aiko']]);

    const added = once(aiko, channel, 'pusher:member_added');
    const emma = service.control.join('emma@hoshino.example', channel);
    expect((await added)[0].id).toBe('emma');

    const heard = once(aiko, channel, 'client-collision-update');
    emma.say('client-collision-update', { conversationId: 'c1' });
    expect(await heard).toEqual([{ conversationId: 'c1' }, { user_id: 'emma' }]);

    const tagged = once(aiko, channel, 'taggingsUpdated');
    await service.control.act('emma@hoshino.example', 'POST /v1/entity/post_first_flush/tags', {
      tags: ['tag_recipe'],
    });
    expect((await tagged)[0]).toEqual({ entity: 'post_first_flush' });

    const refused = await once(nora, channel, 'pusher:subscription_error');
    expect(refused[0].error).toContain('may not listen');
  } finally {
    aiko.disconnect();
    nora.disconnect();
  }
});

it('loses, doubles, holds and overtakes events as it is told', async () => {
  const emma = connect('emma@hoshino.example');
  const heard: string[] = [];
  try {
    await once(emma, 'presence-s_space_world_engage', 'pusher:subscription_succeeded');
    emma.bind_global((event: string, data: { id?: string }) => {
      if (event === 'engageConversationUpdated') heard.push(data.id!);
    });
    const { control, realtime } = service;
    const tell = (id: string) => realtime.tell('conversation', { id, spaceId: 'space_world' });
    const event = 'engage*';
    for (const fate of ['lost', 'doubled', 'overtaken', 'held'] as const) {
      control.eventFault({ event, fate, times: 1 });
    }
    for (const id of ['lost', 'doubled', 'overtaken', 'held', 'next']) tell(id);
    control.releaseEvents();
    const last = once(emma, 'presence-s_space_world_engage', 'messageUpdated');
    realtime.tell('message', { id: 'end', spaceId: 'space_world' });
    await last;
    expect(heard).toEqual(['doubled', 'doubled', 'next', 'overtaken', 'held']);
  } finally {
    emma.disconnect();
  }
});
