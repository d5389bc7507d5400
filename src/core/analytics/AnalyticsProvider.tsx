import { type PropsWithChildren, useEffect, useRef, useState } from 'react';
import { Platform } from 'react-native';
import { useConfig } from '@/core/config/useConfig';
import { AmplitudeService } from './AmplitudeService';
import { SentryService } from './SentryService';
import { AnalyticsContext, type AnalyticsContextValue } from './useAnalytics';

export const AnalyticsProvider = ({ children }: PropsWithChildren) => {
  const { AMPLITUDE_API_KEY, IOS_BUNDLE_ID, ANDROID_PACKAGE_NAME } = useConfig();
  const amplitude = useRef<AmplitudeService | undefined>(undefined);
  const [operations] = useState((): AnalyticsContextValue => {
    const sentry = new SentryService(Platform.OS === 'ios' ? IOS_BUNDLE_ID : ANDROID_PACKAGE_NAME);
    return {
      track: (eventName, options) => amplitude.current?.eventTrack(eventName, options),
      identify: (userId, traits) => {
        amplitude.current?.setUserId(userId);
        amplitude.current?.setUserProperties(traits);
        sentry.setUserProperties(userId, traits);
      },
      group: (groupId) => amplitude.current?.setGroup(groupId),
      captureException: (error) => sentry.captureException(error),
      reset: () => {
        amplitude.current?.reset();
        sentry.reset();
      },
    };
  });

  useEffect(() => {
    if (!AMPLITUDE_API_KEY || amplitude.current) return;
    amplitude.current = new AmplitudeService();
    amplitude.current.init(AMPLITUDE_API_KEY);
  }, [AMPLITUDE_API_KEY]);

  return <AnalyticsContext.Provider value={operations}>{children}</AnalyticsContext.Provider>;
};
