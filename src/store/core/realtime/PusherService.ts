import type { Channel, PresenceChannel } from 'pusher-js';
import { Observable } from 'rxjs';
import type { Logger } from '@/core/logger/logger';
import { pauseAfter } from '@/shared/utils/pauseAfter';
import { AbstractPusherService, type RealtimeEvent } from './AbstractPusherService';
import { Pusher } from './Pusher';
import { PusherConstants } from './PusherConstants';

export type { RealtimeEvent } from './AbstractPusherService';
export type PusherChannel = Channel;

const { PUSHER_SUBSCRIPTION_SUCCESS } = PusherConstants;
const SUBSCRIPTION_ERROR = 'pusher:subscription_error';
const FIRST_RETRY_MS = 1_000;

// The client's own list changes with every join and leave, so listeners get a copy.
const presenceOf = (channel: Channel) => {
  const { members } = channel as PresenceChannel;
  return members?.me ? { members: { ...members.members }, me: { ...members.me } } : undefined;
};

const toRecord = (data: unknown) => (typeof data === 'object' && data !== null ? data : {});

/** Live events of the service, over one connection. */
export class PusherService extends AbstractPusherService<PusherChannel> {
  readonly channels: Record<string, PusherChannel> = {};
  private readonly releases = new Map<string, () => void>();
  /** What was to be told on a channel that is not joined. Of that, only the last still holds. */
  private readonly untold = new Map<string, () => void>();

  constructor(
    private readonly client: Pusher,
    private readonly logger: Logger,
    /** What becomes of the data of an event before anybody hears it. */
    private readonly mend = (data: object) => data,
  ) {
    super();
  }

  async subscribe(channelName: string): Promise<PusherChannel> {
    const held = this.channels[channelName];
    if (held) return held;
    const channel = this.client.subscribe(channelName);
    this.channels[channelName] = channel;
    this.releases.set(channelName, this.keepSubscribed(channel));
    return channel;
  }

  async unsubscribe(channelName: string): Promise<void> {
    if (!this.channels[channelName]) return;
    delete this.channels[channelName];
    this.release(channelName);
    this.client.unsubscribe(channelName);
  }

  /** A listener that comes after a presence channel was joined gets the present members at once. */
  on<Data = Record<string, unknown>>(
    eventName: string,
    channel: PusherChannel,
  ): Observable<RealtimeEvent<Data>> {
    return new Observable((subscriber) => {
      const give = (data: unknown, metadata?: { user_id?: string }) =>
        subscriber.next({ eventName, data: data as Data, metadata: { user_id: metadata?.user_id } });
      const isJoining = eventName === PUSHER_SUBSCRIPTION_SUCCESS;
      const listener = (data: unknown, metadata?: { user_id?: string }) =>
        give((isJoining && presenceOf(channel)) || this.mend(toRecord(data)), metadata);
      channel.bind(eventName, listener);
      const present = isJoining && channel.subscribed && presenceOf(channel);
      if (present) give(present);
      return () => {
        channel.unbind(eventName, listener);
      };
    });
  }

  /** `data` is the JSON text of the payload; the others receive it parsed. */
  trigger(eventName: string, data: string, channelName: string) {
    const tell = () => this.client.send_event(eventName, data, channelName);
    const channel = this.channels[channelName];
    // Whoever opens the app with a conversation is there before anybody could hear of it.
    if (channel && !channel.subscribed) this.untold.set(channelName, tell);
    else tell();
  }

  onDestroy() {
    for (const name of this.releases.keys()) this.release(name);
    for (const channel of this.client.allChannels()) channel.unbind_all();
    this.client.disconnect();
    // The library keeps a list of all clients, and connects them when the page has loaded. On phones, it is the list of
    // the class that this one extends: it can be changed, but not replaced.
    const place = Pusher.instances.indexOf(this.client);
    if (place >= 0) Pusher.instances.splice(place, 1);
  }

  private release(channelName: string) {
    this.releases.get(channelName)?.();
    this.releases.delete(channelName);
    this.untold.delete(channelName);
  }

  // The library never asks again for a channel that was refused, which would silence it until the next
  // reconnect. The channel object stays the same, and with it everyone who listens.
  private keepSubscribed(channel: PusherChannel) {
    let refusals = 0;
    let retry: ReturnType<typeof setTimeout> | undefined;
    const retryLater = () => {
      this.logger.warn('A realtime channel was refused; trying again', channel.name);
      channel.subscriptionPending = false;
      clearTimeout(retry);
      refusals += 1;
      retry = setTimeout(() => this.client.subscribe(channel.name), pauseAfter(refusals, FIRST_RETRY_MS));
    };
    channel.bind(SUBSCRIPTION_ERROR, retryLater);
    channel.bind(PUSHER_SUBSCRIPTION_SUCCESS, () => {
      refusals = 0;
      this.untold.get(channel.name)?.();
      this.untold.delete(channel.name);
      // A channel that was left while it was being joined comes back with a reconnect.
      if (this.channels[channel.name] !== channel) this.client.unsubscribe(channel.name);
    });
    return () => {
      clearTimeout(retry);
      channel.unbind(SUBSCRIPTION_ERROR, retryLater);
    };
  }
}
