import { useCallback, useRef, useState } from 'react';
import { catchError, EMPTY, finalize, takeUntil, timer } from 'rxjs';
import { useApiService } from '@/api/http/ApiContainerProvider';
import { UserApiService } from '@/api/userServices';
import { useAuth } from '@/core/auth/AuthProvider';

const LONGEST_WAIT_MS = 10_000;

/** Whether a sign-out runs, and what starts one. */
export const useUserLogout = () => {
  const userApi = useApiService(UserApiService);
  const { logout, getAccessToken } = useAuth();
  const [isRunning, setRunning] = useState(false);
  const hasStarted = useRef(false);
  const start = useCallback(() => {
    if (hasStarted.current) return;
    hasStarted.current = true;
    const token = getAccessToken();
    setRunning(true);
    // Whatever the server says, or if it says nothing: who wants to leave can leave.
    userApi
      .logout()
      .pipe(
        takeUntil(timer(LONGEST_WAIT_MS)),
        catchError(() => EMPTY),
        finalize(() => {
          hasStarted.current = false;
          setRunning(false);
          if (getAccessToken() === token) logout();
        }),
      )
      .subscribe();
  }, [getAccessToken, logout, userApi]);
  return [isRunning, start] as const;
};
