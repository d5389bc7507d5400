import type { PropsWithChildren } from 'react';
import { defer, EMPTY, tap } from 'rxjs';
import { MessagingContextProvider, useMessaging } from '@/core/bridges/messaging';

let isSpent = false;

/**
 * The notification that launched the app. The system hands it out for as long as the app runs; it is routed
 * once, and whoever signs in after a sign-out must not be led to the earlier member's record.
 */
export const launchNotification = {
  forget: () => {
    isSpent = true;
  },
  /** For a new window of the same app, which another notification may have opened. */
  startAnew: () => {
    isSpent = false;
  },
};

/** What is below hears of it once, however often it is built anew. */
export const LaunchNotificationOnce = ({ children }: PropsWithChildren) => {
  const { getInitialNotification, ...messaging } = useMessaging();
  const { forget } = launchNotification;
  return (
    <MessagingContextProvider
      {...messaging}
      getInitialNotification={() =>
        defer(() => (isSpent ? EMPTY : getInitialNotification())).pipe(
          // Also when there was none: a later answer would name one that was opened, and routed, since.
          tap({ next: forget, complete: forget }),
        )
      }
    >
      {children}
    </MessagingContextProvider>
  );
};
