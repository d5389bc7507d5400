import { useEffect, useRef } from 'react';
import { retry } from 'rxjs';
import { useAnalytics } from '@/core/analytics/useAnalytics';
import { useSession } from '@/core/auth/useSession';
import { useMessaging } from '@/core/bridges/messaging';
import { nativeCrashReports } from '@/platform/crashReports';
import { mediaUploadQueues } from '@/ui/shared/mediaUpload/MediaUploadQueue';
import { launchLink } from './navigation/launchLink';
import { launchNotification } from './navigation/launchNotification';

/** Whichever way a member signs out: nothing on the device goes on speaking of them, or to them. */
export const SignOutCleaner = () => {
  const { accessToken } = useSession();
  const { reset } = useAnalytics();
  const { deleteToken } = useMessaging();
  const previous = useRef(accessToken);

  useEffect(() => {
    const hasLeft = !!previous.current && previous.current !== accessToken;
    previous.current = accessToken;
    if (!hasLeft) return;
    launchLink.forget();
    launchNotification.forget();
    mediaUploadQueues.endAll();
    reset();
    nativeCrashReports.setAttribute('userId', '');
    // With its push token, the phone would go on showing previews of the member's messages. Without a network the client
    // cannot delete it, so that is tried again until somebody signs in.
    const deletion = deleteToken()
      .pipe(retry({ count: accessToken ? 0 : 10, delay: 30_000 }))
      .subscribe({ error: () => {} });
    return () => deletion.unsubscribe();
  }, [accessToken, deleteToken, reset]);

  return null;
};
