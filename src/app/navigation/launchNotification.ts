import { catchError, defer, EMPTY, filter, type Observable, tap } from 'rxjs';
import type { Messaging, PushNotificationData } from '@/core/bridges/messaging';

let isSpent = false;
let routed: string | undefined;

/**
 * The notification that launched the app. The system hands it out for as long as the app runs; it is routed
 * once, and whoever signs in after a sign-out must not be led to the earlier member's record.
 */
export const launchNotification = {
  take: ({
    getInitialNotification,
  }: Pick<Messaging, 'getInitialNotification'>): Observable<PushNotificationData> =>
    defer(() => (isSpent ? EMPTY : getInitialNotification())).pipe(
      filter((data) => JSON.stringify(data) !== routed),
      // Also when there was none: a later answer would name one that was opened, and routed, since.
      tap({ next: () => launchNotification.forget(), complete: () => launchNotification.forget() }),
      // The notifications that follow must not suffer from this one.
      catchError(() => EMPTY),
    ),
  forget: () => {
    isSpent = true;
  },
  /** The system may name one that was opened while the app ran as the one that opened its next window. */
  note: (data: PushNotificationData) => {
    routed = JSON.stringify(data);
  },
  /** For a new window of the same app, which another notification may have opened. */
  startAnew: () => {
    isSpent = false;
  },
};
