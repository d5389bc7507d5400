import { createContext, type PropsWithChildren, useContext, useMemo, useRef } from 'react';
import { SESSION_ENDED, useAuth } from '@/core/auth/AuthProvider';
import { useSession } from '@/core/auth/useSession';
import { useApiHeaders } from './apiHeaders';
import { createHttpClient, type HttpClient } from './httpClient';
import { createSessionWatch } from './sessionWatch';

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
  const { accessToken } = useSession();

  const client = useMemo(() => {
    if (!accessToken) return createHttpClient({ getHeaders });
    let isLeaving = false;
    const watch = createSessionWatch(accessToken, () => {
      const { getAccessToken, logout } = latestAuth.current;
      if (accessToken === getAccessToken?.()) logout(isLeaving ? undefined : SESSION_ENDED);
    });
    return createHttpClient({
      getHeaders,
      watch: (url) => {
        isLeaving ||= /\/logout$/.test(url ?? '');
        return watch(url);
      },
    });
  }, [accessToken, getHeaders]);

  return <AxiosContext.Provider value={client}>{children}</AxiosContext.Provider>;
};
