import type { NavigationContainerRef } from '@react-navigation/native';
import { useEffect, useState } from 'react';
import { BehaviorSubject, catchError, EMPTY, filter, first, map, merge, switchMap } from 'rxjs';
import { useMessaging } from '@/core/bridges/messaging';
import type { RootStackParamList } from '@/screens/routes';
import { getNotificationState } from './notificationState';

/**
 * Leads the member to what an opened notification speaks of. A message that arrives while they use the app
 * moves nothing. One that is opened while their record is missing is kept, and leads there once it has come.
 */
export const usePushRouting = (
  navigation: Pick<NavigationContainerRef<RootStackParamList>, 'resetRoot'>,
  isSignedIn: boolean,
  isLoaded: boolean,
) => {
  const messaging = useMessaging();
  const [isLoaded$] = useState(() => new BehaviorSubject(isLoaded));
  useEffect(() => {
    if (!isSignedIn) return;
    const routing = merge(
      // The notifications that follow must not suffer from this one.
      messaging.getInitialNotification().pipe(catchError(() => EMPTY)),
      messaging.onNotificationOpenedApp(),
    )
      .pipe(
        map(getNotificationState),
        filter((state) => state !== undefined),
        switchMap((state) =>
          isLoaded$.pipe(
            first(Boolean),
            map(() => state),
          ),
        ),
      )
      .subscribe({
        next: (state) => navigation.resetRoot(state),
        // A build or phone without push messages has none to open.
        error: () => {},
      });
    return () => routing.unsubscribe();
  }, [isLoaded$, isSignedIn, messaging, navigation]);
  useEffect(() => isLoaded$.next(isLoaded), [isLoaded$, isLoaded]);
};
