import { useCallback, useEffect, useState } from 'react';
import { concat, defer, EMPTY, filter, retry, Subject, Subscription, switchMap, take, timer } from 'rxjs';
import { useApiService } from '@/api/http/ApiContainerProvider';
import { UserApiService } from '@/api/userServices';
import { useAnalytics } from '@/core/analytics/useAnalytics';
import { useSession } from '@/core/auth/useSession';
import { useMessaging } from '@/core/bridges/messaging';
import { useReturnToApp } from '@/core/hooks/useReturnToApp';
import { nativeCrashReports } from '@/platform/crashReports';
import { MessagingUserPermissionStatus } from '@/platform/permissions/MessagingUserPermissionStatus';
import { useAppSelector } from '@/store/core/hooks';
import { userSelectors } from '@/store/workspace/user/slice';

// None of this may trouble the member: what fails here is tried again at the next start.
const unheard = { error: () => {} };

// A phone that has just been allowed notifications has no token yet, and an iPhone has none at any start at first.
const untilThere = retry<string>({ count: 10, delay: (_error, count) => timer(count * 1_000) });

/** Names the member to analytics and crash reports, and lets push messages reach this device. */
export const useMemberSetup = () => {
  const { accessToken } = useSession();
  const userId = useAppSelector((state) => (accessToken ? userSelectors.id(state) : undefined));
  const { identify } = useAnalytics();
  const { requestUserPermission, checkUserPermission, getToken } = useMessaging();
  const userApi = useApiService(UserApiService);
  const [return$] = useState(() => new Subject<void>());
  useReturnToApp(useCallback(() => return$.next(), [return$]));

  useEffect(() => {
    if (!userId) return;
    const setup = new Subscription();
    setup.add(
      userApi.getUserTraits().subscribe({ ...unheard, next: ({ traits }) => identify(userId, traits ?? {}) }),
    );
    nativeCrashReports.setAttribute('userId', userId);
    setup.add(
      // Whoever has refused them may allow them later, in the settings of the phone.
      concat(requestUserPermission(), return$.pipe(switchMap(checkUserPermission)))
        .pipe(
          filter((status) => status === MessagingUserPermissionStatus.AUTHORIZED),
          take(1),
          switchMap(() => defer(getToken).pipe(untilThere)),
          switchMap((token) => (token ? userApi.sendToken(token) : EMPTY)),
        )
        .subscribe(unheard),
    );
    return () => setup.unsubscribe();
  }, [checkUserPermission, getToken, identify, requestUserPermission, return$, userApi, userId]);
};
