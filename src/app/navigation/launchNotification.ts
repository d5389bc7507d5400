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
      // Also when there was none: a later answer would name one that was opened, and routed, since.
      tap({ next: () => launchNotification.forget(), complete: () => launchNotification.forget() }),
      // The notifications that follow must not suffer from this one.
      catchError(() => EMPTY),
    ),
  forget: () => {
    isSpent = true;
  },
  /** For a new window of the same app, which another notification may have opened. */
  startAnew: () => {
    isSpent = false;
  },
};
