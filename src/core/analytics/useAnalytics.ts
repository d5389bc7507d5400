import { createContext, useContext } from 'react';
import type { TrackingAction } from '@/shared/constants/TrackingEventConstants';

export interface TrackEventOptions {
  /** The area of the product, such as "Engage". */
  category: string;
  props?: object;
}

export interface AnalyticsContextValue {
  track: (eventName: TrackingAction, options: TrackEventOptions) => void;
  identify: (userId: string, traits: object) => void;
  /** The traits of the organization are accepted and not used. */
  group: (groupId: string, traits?: object) => void;
  captureException: (error: unknown) => void;
  /** Forgets the member, whose name must not stand over what the next one does. */
  reset: () => void;
}

export const AnalyticsContext = createContext<AnalyticsContextValue>({
  track: () => {},
  identify: () => {},
  group: () => {},
  captureException: () => {},
  reset: () => {},
});

export const useAnalytics = () => useContext(AnalyticsContext);
