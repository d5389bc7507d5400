import { createContext, type PropsWithChildren, useContext, useMemo, useRef } from 'react';
import { SESSION_ENDED, useAuth } from '@/core/auth/AuthProvider';
import { useApiHeaders } from './apiHeaders';
import { createHttpClient, type HttpClient } from './httpClient';
import { isMemberRequest, isSessionInvalidError } from './isSessionInvalidError';

export const AxiosContext = createContext<HttpClient>(createHttpClient({ getHeaders: () => ({}) }));

export const useAxios = () => useContext(AxiosContext);

/**
 * Makes one client for each access token. A client keeps its token, so that a late request of an earlier
 * session never goes out in the name of the member who has signed in since.
 */
export const AxiosProvider = ({ children }: PropsWithChildren) => {
  const { getApiHeaders: getHeaders } = useApiHeaders();
  const auth = useAuth();
  const latestAuth = useRef(auth);
  latestAuth.current = auth;
  const { accessToken } = auth.authState;

  const client = useMemo(() => {
    let isMemberKnown = false;
    let isLeaving = false;
    return createHttpClient({
      getHeaders,
      watch: (url) => {
        const isAboutMember = isMemberRequest(url);
        isLeaving ||= /\/logout$/.test(url ?? '');
        // While the second factor is due the service may refuse everything but the member's own record.
        const canEndSession = isMemberKnown || isAboutMember;
        return {
          onAnswered: () => {
            isMemberKnown ||= isAboutMember;
          },
          onRefused: (failure) => {
            const { getAccessToken, logout } = latestAuth.current;
            if (!accessToken || accessToken !== getAccessToken()) return;
            if (failure.response?.data.type === 'TFARequired') isMemberKnown = false;
            if (canEndSession && isSessionInvalidError(failure, accessToken)) {
              logout(isLeaving ? undefined : SESSION_ENDED);
            }
          },
        };
      },
    });
  }, [accessToken, getHeaders]);

  return <AxiosContext.Provider value={client}>{children}</AxiosContext.Provider>;
};
