import { useEffect, useRef } from 'react';
import { useAnalytics } from '@/core/analytics/useAnalytics';
import { useAuth } from '@/core/auth/AuthProvider';
import { useMessaging } from '@/core/bridges/messaging';
import { nativeCrashReports } from '@/platform/crashReports';
import { launchLink } from './navigation/launchLink';
import { launchNotification } from './navigation/launchNotification';

/** Whichever way a member signs out: nothing on the device goes on speaking of them, or to them. */
export const SignOutCleaner = () => {
  const { accessToken } = useAuth().authState;
  const { reset } = useAnalytics();
  const { deleteToken } = useMessaging();
  const previous = useRef(accessToken);

  useEffect(() => {
    const hasLeft = !!previous.current && previous.current !== accessToken;
    previous.current = accessToken;
    if (!hasLeft) return;
    launchLink.forget();
    launchNotification.forget();
    reset();
    nativeCrashReports.setAttribute('userId', '');
    // Else the phone would go on showing previews of the member's messages.
    deleteToken().subscribe({ error: () => {} });
  }, [accessToken, deleteToken, reset]);

  return null;
};
