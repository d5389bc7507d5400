import { catchError, defer, EMPTY, type Observable, tap } from 'rxjs';
import type { Messaging, PushNotificationData } from '@/core/bridges/messaging';

let isSpent = false;

/**
 * The notification that launched the app. The system hands it out for as long as the app runs; it is routed
 * once, and whoever signs in after a sign-out must not be led to the earlier member's record.
 */
export const launchNotification = {
  take: ({
    getInitialNotification,
  }: Pick<Messaging, 'getInitialNotification'>): Observable<PushNotificationData> =>
    defer(() => (isSpent ? EMPTY : getInitialNotification())).pipe(
      tap(() => launchNotification.forget()),
      // The notifications that follow must not suffer from this one.
      catchError(() => EMPTY),
    ),
  forget: () => {
    isSpent = true;
  },
};
