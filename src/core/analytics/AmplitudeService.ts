import { productAnalytics } from '@/platform/productAnalytics';
import { AbstractAmplitudeService, AMPLITUDE_GROUP_TYPE } from './AbstractAmplitudeService';
import type { TrackEventOptions } from './useAnalytics';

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
