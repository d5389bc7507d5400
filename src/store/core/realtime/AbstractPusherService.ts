import { from, type Observable, of } from 'rxjs';

const SPACE_CHANNEL_PREFIX = 'presence-s_';
export const USER_CHANNEL_PREFIX = 'private-user_';

/** One event of a channel. `Data` is what its sender puts in. */
export interface RealtimeEvent<Data = Record<string, unknown>> {
  eventName: string;
  data: Data;
  /** For an event of another member: who sent it, as the realtime service vouches for it. */
  metadata: { user_id?: string };
}

/** Names the channels of a space and of the member, and keeps those that are subscribed. */
export abstract class AbstractPusherService<Channel> {
  /** By name: every channel that is subscribed and has not been left. */
  abstract readonly channels: Record<string, Channel>;
  abstract subscribe(channelName: string): Promise<Channel>;
  abstract unsubscribe(channelName: string): Promise<void>;
  abstract on<Data = Record<string, unknown>>(
    eventName: string,
    channel: Channel,
  ): Observable<RealtimeEvent<Data>>;
  abstract trigger(eventName: string, data: string, channelName: string): void;
  abstract onDestroy(): void;

  spaceChannel(spaceId: string) {
    return this.heldOrSubscribed(this.spaceChannelId(spaceId));
  }

  assetManagerChannel(spaceId: string) {
    return this.heldOrSubscribed(this.assetManagerChannelId(spaceId));
  }

  engageChannel(spaceId: string) {
    return this.heldOrSubscribed(this.engageChannelId(spaceId));
  }

  publishChannel(spaceId: string) {
    return this.heldOrSubscribed(this.publishChannelId(spaceId));
  }

  storyChannel(spaceId: string) {
    return this.heldOrSubscribed(this.storyChannelId(spaceId));
  }

  userChannel(userId: string) {
    return this.heldOrSubscribed(this.userChannelId(userId));
  }

  /** No stream at all, not an empty one, while the channel is not held. */
  channel(channelName: string): Observable<Channel> | undefined {
    return Object.hasOwn(this.channels, channelName) ? of(this.channels[channelName]) : undefined;
  }

  spaceChannelId = (spaceId: string) => `${SPACE_CHANNEL_PREFIX}${spaceId}`;
  userChannelId = (userId: string) => `${USER_CHANNEL_PREFIX}${userId}`;
  engageChannelId = (spaceId: string) => `${SPACE_CHANNEL_PREFIX}${spaceId}_engage`;
  publishChannelId = (spaceId: string) => `${SPACE_CHANNEL_PREFIX}${spaceId}_publish`;
  assetManagerChannelId = (spaceId: string) => `${SPACE_CHANNEL_PREFIX}${spaceId}_asset`;
  storyChannelId = (spaceId: string) => `${SPACE_CHANNEL_PREFIX}${spaceId}_story`;

  private heldOrSubscribed(channelName: string): Observable<Channel> {
    return this.channel(channelName) ?? from(this.subscribe(channelName));
  }
}
