import type { AddressInfo } from 'node:net';
import { firstValueFrom, Observable, of, take, toArray } from 'rxjs';
import { type WebSocket, WebSocketServer } from 'ws';
import { createPusherClient } from './createPusherClient';
import { Pusher } from './Pusher';
import { PusherConstants } from './PusherConstants';
import { PusherService } from './PusherService';

const { PUSHER_COLLISION_EVENT_NAME, PUSHER_SUBSCRIPTION_SUCCESS } = PusherConstants;

let server: WebSocketServer;
let socket: WebSocket;
let subscriptions: string[];
let told: string[];
let refusals: number;
let client: Pusher;
let service: PusherService;

const send = (frame: object) => socket.send(JSON.stringify(frame));
const sayToSpace = (data: object) =>
  send({
    event: PUSHER_COLLISION_EVENT_NAME,
    channel: 'presence-s_1',
    data: JSON.stringify(data),
    user_id: 'u2',
  });

beforeEach(async () => {
  subscriptions = [];
  told = [];
  refusals = 0;
  server = new WebSocketServer({ port: 0 });
  server.on('connection', (connection) => {
    socket = connection;
    send({ event: 'pusher:connection_established', data: { socket_id: '1.1', activity_timeout: 120 } });
    connection.on('message', (text) => {
      const { event, data } = JSON.parse(String(text));
      if (event === PUSHER_COLLISION_EVENT_NAME) told.push(JSON.parse(data).conversationId);
      if (event !== 'pusher:subscribe') return;
      subscriptions.push(data.channel);
      const presence = { count: 2, ids: ['u1', 'u2'], hash: { u1: { name: 'Mio' }, u2: { name: 'Ren' } } };
      send({ event: 'pusher_internal:subscription_succeeded', channel: data.channel, data: { presence } });
    });
  });
  const { port } = server.address() as AddressInfo;
  const post = () =>
    new Observable<never>((subscriber) => {
      refusals -= 1;
      if (refusals >= 0) subscriber.error(new Error('refused'));
      else of({ data: { auth: 'a', channel_data: '{"user_id":"u1"}' } }).subscribe(subscriber as never);
    });
  const settings = { BASE_DOMAIN: `localhost:${port}`, PUSHER_KEY: 'key', PUSHER_CLUSTER: '' };
  client = createPusherClient(settings, { post } as never);
  service = new PusherService(client, { warn: () => {} } as never);
});

afterEach(() => {
  service.onDestroy();
  for (const client of server.clients) client.terminate();
  server.close();
});

const joined = async () => {
  const channel = await service.subscribe('presence-s_1');
  const { data } = await firstValueFrom(service.on(PUSHER_SUBSCRIPTION_SUCCESS, channel));
  return { channel, data };
};

it('tells who is present, also to a listener that comes late', async () => {
  const { channel, data } = await joined();
  expect(data).toEqual({
    members: { u1: { name: 'Mio' }, u2: { name: 'Ren' } },
    me: { id: 'u1', info: { name: 'Mio' } },
  });
  const late = await firstValueFrom(service.on(PUSHER_SUBSCRIPTION_SUCCESS, channel));
  expect(late.data).toEqual(data);
});

it('stays disconnected once it has ended, also when the page has loaded only then', async () => {
  await joined();
  service.onDestroy();
  Pusher.ready();
  const { state } = client.connection;
  client.disconnect();
  expect(state).toBe('disconnected');
});

it('asks again for a channel that was refused, for the same listeners', async () => {
  refusals = 1;
  await expect(joined()).resolves.toBeDefined();
  expect(subscriptions).toEqual(['presence-s_1']);
});

it('subscribes a channel once, and anew after it was left', async () => {
  const [channel] = await Promise.all([service.subscribe('presence-s_1'), joined()]);
  expect(service.channels['presence-s_1']).toBe(channel);
  await service.unsubscribe('presence-s_1');
  expect(service.channel('presence-s_1')).toBeUndefined();
  await joined();
  expect(subscriptions).toHaveLength(2);
});

it('tells what was to be told before the channel was joined as soon as it is: the last of it', async () => {
  const tell = (conversationId: string) =>
    service.trigger(PUSHER_COLLISION_EVENT_NAME, JSON.stringify({ conversationId }), 'presence-s_1');
  void service.subscribe('presence-s_1');
  for (const id of ['a', 'b']) tell(id);
  await joined();
  tell('c');
  while (told.length < 2) await new Promise((resolve) => setTimeout(resolve, 5));
  expect(told).toEqual(['b', 'c']);
});

it('takes the sender of an event from the realtime service, never from the event', async () => {
  const { channel } = await joined();
  const event = firstValueFrom(service.on(PUSHER_COLLISION_EVENT_NAME, channel));
  sayToSpace({ conversationId: 'c1', user_id: 'forged' });
  expect((await event).metadata).toEqual({ user_id: 'u2' });
});

it('gives the event that is being delivered to a listener that comes meanwhile', async () => {
  const { channel } = await joined();
  const heard = new Promise((resolve) => {
    service
      .on(PUSHER_COLLISION_EVENT_NAME, channel)
      .pipe(take(1))
      .subscribe(() =>
        service.on(PUSHER_COLLISION_EVENT_NAME, channel).pipe(take(2), toArray()).subscribe(resolve),
      );
  });
  sayToSpace({ conversationId: 'c1' });
  sayToSpace({ conversationId: 'c2' });
  expect(await heard).toMatchObject([{ data: { conversationId: 'c1' } }, { data: { conversationId: 'c2' } }]);
});
