import type { NavigationContainerRef } from '@react-navigation/native';
import { useEffect } from 'react';
import { merge } from 'rxjs';
import { useMessaging } from '@/core/bridges/messaging';
import type { RootStackParamList } from '@/screens/routes';
import { launchNotification } from './launchNotification';
import { getNotificationState } from './notificationState';

/**
 * Leads the member to what an opened notification speaks of. A message that arrives while they use the app
 * moves nothing. `isActive` says that they are signed in and their record is there.
 */
export const usePushRouting = (
  navigation: Pick<NavigationContainerRef<RootStackParamList>, 'resetRoot'>,
  isActive: boolean,
) => {
  const messaging = useMessaging();
  useEffect(() => {
    if (!isActive) return;
    const opened$ = merge(launchNotification.take(messaging), messaging.onNotificationOpenedApp());
    const routing = opened$.subscribe({
      next: (data) => {
        const state = getNotificationState(data);
        if (state) navigation.resetRoot(state);
      },
      // A build or phone without push messages has none to open.
      error: () => {},
    });
    return () => routing.unsubscribe();
  }, [isActive, messaging, navigation]);
};
