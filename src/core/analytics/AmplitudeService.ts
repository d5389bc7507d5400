import { productAnalytics } from '@/platform/productAnalytics';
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

export class AmplitudeService extends AbstractAmplitudeService {
  init(apiKey: string) {
    productAnalytics.start(apiKey);
  }

  eventTrack(eventName: string, { category, props }: TrackEventOptions) {
    productAnalytics.track(eventName, { category, ...props });
  }

  setUserId(userId?: string) {
    productAnalytics.setUserId(userId);
  }

  setUserProperties(traits: object) {
    productAnalytics.setUserProperties(traits as Record<string, unknown>);
  }

  setGroup(groupId: string) {
    productAnalytics.setGroup(AMPLITUDE_GROUP_TYPE, groupId);
  }

  reset() {
    productAnalytics.reset();
  }
}
