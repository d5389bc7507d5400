import * as Amplitude from '@amplitude/analytics-react-native';
import type { ProductAnalytics } from './ProductAnalytics';

type Value = Parameters<Amplitude.Identify['set']>[1];

/** Usage events; the client gathers them and sends them in batches. */
export const productAnalytics: ProductAnalytics = {
  start: (apiKey) => {
    Amplitude.init(apiKey);
  },
  track: (eventName, properties) => {
    Amplitude.track(eventName, properties);
  },
  setUserId: (userId) => Amplitude.setUserId(userId),
  setUserProperties: (properties) => {
    const identity = new Amplitude.Identify();
    for (const [name, value] of Object.entries(properties)) {
      if (value != null) identity.set(name, value as Value);
    }
    Amplitude.identify(identity);
  },
  setGroup: (groupType, groupId) => {
    Amplitude.setGroup(groupType, groupId);
  },
  reset: () => Amplitude.reset(),
};
