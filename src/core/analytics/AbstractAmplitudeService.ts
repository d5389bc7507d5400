import type { TrackEventOptions } from './useAnalytics';

/** Under this type members are gathered by organization. */
export const AMPLITUDE_GROUP_TYPE = 'organization';

export abstract class AbstractAmplitudeService {
  abstract init(apiKey: string): void;
  abstract eventTrack(eventName: string, options: TrackEventOptions): void;
  abstract setUserId(userId?: string): void;
  abstract setUserProperties(traits: object): void;
  abstract setGroup(groupId: string): void;
}
