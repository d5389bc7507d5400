import { useCallback } from 'react';
import { catchError, EMPTY, finalize, takeUntil, timer } from 'rxjs';
import { useApiService } from '@/api/http/ApiContainerProvider';
import { UserApiService } from '@/api/userServices';
import { useAuth } from '@/core/auth/AuthProvider';
import { useOneAtATime } from '@/core/hooks/useOneAtATime';

const LONGEST_LOGOUT_WAIT_MS = 10_000;

/** Whether a sign-out runs, and what starts one. */
export const useUserLogout = () => {
  const userApi = useApiService(UserApiService);
  const { logout, getAccessToken } = useAuth();
  const { isBusy, start } = useOneAtATime();
  const leave = useCallback(() => {
    const token = getAccessToken?.();
    start(
      userApi.logout().pipe(
        takeUntil(timer(LONGEST_LOGOUT_WAIT_MS)),
        catchError(() => EMPTY),
        // Whatever the server says, if it says nothing, or if the page is gone: who wants to leave can leave.
        finalize(() => {
          if (getAccessToken?.() === token) logout();
        }),
      ),
    );
  }, [getAccessToken, logout, start, userApi]);
  return [isBusy, leave] as const;
};
