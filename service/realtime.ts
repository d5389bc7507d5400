import { createHmac, timingSafeEqual } from 'node:crypto';
import type { IncomingMessage, Server } from 'node:http';
import { type WebSocket, WebSocketServer } from 'ws';
import { type Change, channelOf, type EventFault, type SubjectOf, TOLD } from './events';
import { matches } from './matches';
import type { User } from './world/world';

export const PUSHER_KEY = 'stand-in-key';
const SECRET = 'stand-in-secret';
/** The protocol's own codes for a connection and a subscription that are refused. */
const UNKNOWN_KEY = 4001;
const UNAUTHORIZED = 4009;

type Presence = { userId: string; info: object };
type Connection = { socketId: string; socket?: WebSocket; channels: Map<string, Presence | undefined> };
type Frame = { event: string; channel?: string; data?: unknown; user_id?: string };

const sign = (text: string) => `${PUSHER_KEY}:${createHmac('sha256', SECRET).update(text).digest('hex')}`;

const isSame = (a: string, b: string) =>
  a.length === b.length && timingSafeEqual(Buffer.from(a), Buffer.from(b));

/** The realtime protocol: public, private and presence channels, client events, authorized subscriptions. */
export class Realtime {
  private connections = new Set<Connection>();
  private count = 0;
  private faults: EventFault[] = [];
  private held: (() => void)[] = [];
  private overtaken: (() => void)[] = [];
  /** Decides what befalls each event, after the faults: a fate, or by how many milliseconds it is late. */
  weather?: () => EventFault['fate'] | number | undefined;
  /** How many frames have gone out. */
  sent = 0;
  /** While set, no new connection comes about. */
  isDown = false;

  constructor(server: Server) {
    const sockets = new WebSocketServer({ noServer: true });
    server.on('upgrade', (request: IncomingMessage, socket, head) => {
      const { pathname } = new URL(request.url ?? '/', 'http://localhost');
      if (this.isDown || !pathname.startsWith('/app/')) {
        socket.destroy();
        return;
      }
      sockets.handleUpgrade(request, socket, head, (open) =>
        this.connect(open, pathname.slice('/app/'.length)),
      );
    });
  }

  /** What a client needs to subscribe a private or presence channel. */
  authorize(socketId: string, channel: string, user: User) {
    if (!channel.startsWith('presence-')) return { auth: sign(`${socketId}:${channel}`) };
    const data = JSON.stringify({ user_id: user.id, user_info: { name: user.name, picture: user.picture } });
    return { auth: sign(`${socketId}:${channel}:${data}`), channel_data: data };
  }

  /** Tells everyone whom it concerns that something has changed. */
  tell<C extends Change>(change: C, subject: SubjectOf<C>) {
    const [place, event, toData] = TOLD[change];
    const data = (toData as (subject: object) => object)(subject);
    const channel = channelOf(subject.spaceId, place);
    this.pass(event, () => this.sendToChannel(channel, { event, channel, data: JSON.stringify(data) }));
  }

  fault(fault: EventFault) {
    this.faults.push({ ...fault });
  }

  /** Ends the faults of all events, and sends what they held back. */
  release() {
    this.faults = [];
    for (const send of [...this.held.splice(0), ...this.overtaken.splice(0)]) send();
  }

  private pass(event: string, send: () => void) {
    const fault = this.faults.find((one) => matches(one.event, event) && one.times !== 0);
    if (fault?.times) fault.times -= 1;
    const fate = fault ? fault.fate : this.weather?.();
    // Events are lost with their connection: as long as one stands, each arrives.
    if (fate === 'lost' && !fault) this.cut();
    if (typeof fate === 'number') setTimeout(send, fate);
    else if (fate === 'held') this.held.push(send);
    else if (fate === 'overtaken') this.overtaken.push(send);
    else if (fate !== 'lost') {
      send();
      if (fate === 'doubled') send();
      for (const late of this.overtaken.splice(0)) late();
    }
  }

  /** A member who has no browser here enters a presence channel. Answers how to speak there and how to leave. */
  join(channel: string, user: User) {
    const connection: Connection = { socketId: this.nextSocketId(), channels: new Map() };
    this.connections.add(connection);
    this.enter(connection, channel, { userId: user.id, info: { name: user.name, picture: user.picture } });
    return {
      say: (event: string, data: object) =>
        this.pass(event, () =>
          this.sendToChannel(
            channel,
            { event, channel, data: JSON.stringify(data), user_id: user.id },
            connection,
          ),
        ),
      leave: () => this.close(connection),
    };
  }

  /** The ids of those who are in a presence channel. */
  present(channel: string) {
    return Object.keys(this.presence(channel));
  }

  subscribers(channel: string) {
    return [...this.connections].filter(({ channels }) => channels.has(channel)).length;
  }

  /** Cuts every connection. Clients come back by themselves, unless the service stays down. */
  cut() {
    for (const { socket } of this.connections) socket?.terminate();
  }

  /** Every connection dies without a word, as in a phone's sleep: clients find out by themselves. */
  lose() {
    for (const connection of this.connections) {
      connection.socket?.removeAllListeners();
      this.close(connection);
    }
  }

  private nextSocketId() {
    this.count += 1;
    return `${this.count}.${Date.now()}`;
  }

  private connect(socket: WebSocket, key: string) {
    const connection: Connection = { socketId: this.nextSocketId(), socket, channels: new Map() };
    if (key !== PUSHER_KEY) {
      this.send(connection, {
        event: 'pusher:error',
        data: { code: UNKNOWN_KEY, message: 'No app has this key.' },
      });
      socket.close(UNKNOWN_KEY);
      return;
    }
    this.connections.add(connection);
    socket.on('message', (text) => this.receive(connection, JSON.parse(String(text)) as Frame));
    socket.on('close', () => this.close(connection));
    this.send(connection, {
      event: 'pusher:connection_established',
      data: JSON.stringify({ socket_id: connection.socketId, activity_timeout: 120 }),
    });
  }

  private receive(connection: Connection, { event, channel, data }: Frame) {
    if (event === 'pusher:ping') this.send(connection, { event: 'pusher:pong', data: {} });
    else if (event === 'pusher:subscribe') this.subscribe(connection, data as Subscription);
    else if (event === 'pusher:unsubscribe') this.leave(connection, (data as Subscription).channel);
    else if (event.startsWith('client-') && channel && connection.channels.has(channel)) {
      const sender = connection.channels.get(channel)?.userId;
      const frame = { event, channel, data, ...(sender && { user_id: sender }) };
      this.pass(event, () => this.sendToChannel(channel, frame, connection));
    }
  }

  private subscribe(connection: Connection, { channel, auth = '', channel_data: data }: Subscription) {
    const isGuarded = /^(private|presence)-/.test(channel);
    const signed = [connection.socketId, channel, ...(data ? [data] : [])].join(':');
    if (isGuarded && !isSame(auth, sign(signed))) {
      const refusal = { type: 'AuthError', error: 'Invalid signature', status: UNAUTHORIZED };
      this.send(connection, { event: 'pusher:subscription_error', channel, data: refusal });
      return;
    }
    const member = data ? (JSON.parse(data) as { user_id: string; user_info: object }) : undefined;
    this.enter(connection, channel, member && { userId: member.user_id, info: member.user_info });
  }

  private enter(connection: Connection, channel: string, member?: Presence) {
    const isNew = member && !(member.userId in this.presence(channel));
    connection.channels.set(channel, member);
    const hash = this.presence(channel);
    const presence = { ids: Object.keys(hash), hash, count: Object.keys(hash).length };
    this.send(connection, {
      event: 'pusher_internal:subscription_succeeded',
      channel,
      data: JSON.stringify(member ? { presence } : {}),
    });
    if (member && isNew) {
      const data = JSON.stringify({ user_id: member.userId, user_info: member.info });
      this.sendToChannel(channel, { event: 'pusher_internal:member_added', channel, data }, connection);
    }
  }

  private leave(connection: Connection, channel: string) {
    const member = connection.channels.get(channel);
    connection.channels.delete(channel);
    if (!member || member.userId in this.presence(channel)) return;
    const data = JSON.stringify({ user_id: member.userId });
    this.sendToChannel(channel, { event: 'pusher_internal:member_removed', channel, data });
  }

  private close(connection: Connection) {
    this.connections.delete(connection);
    for (const channel of [...connection.channels.keys()]) this.leave(connection, channel);
  }

  private presence(channel: string): Record<string, object> {
    const members = [...this.connections].flatMap(({ channels }) => channels.get(channel) ?? []);
    return Object.fromEntries(members.map(({ userId, info }) => [userId, info]));
  }

  private sendToChannel(channel: string, frame: Frame, except?: Connection) {
    for (const connection of this.connections) {
      if (connection !== except && connection.channels.has(channel)) this.send(connection, frame);
    }
  }

  private send({ socket }: Connection, frame: Frame) {
    this.sent += 1;
    if (socket?.readyState === socket?.OPEN) socket?.send(JSON.stringify(frame));
  }
}

type Subscription = { channel: string; auth?: string; channel_data?: string };
