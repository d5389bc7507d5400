import { createContext, type PropsWithChildren, useContext, useMemo, useRef } from 'react';
import { useAuth } from '@/core/auth/AuthProvider';
import { useConfig } from '@/core/config/useConfig';
import { getLocale } from '@/core/hooks/useLocale';
import { buildApiHeaders } from './apiHeaders';
import { createHttpClient, type HttpClient } from './httpClient';
import { isSessionInvalidError } from './isSessionInvalidError';

export const AxiosContext = createContext<HttpClient>(createHttpClient({ getHeaders: () => ({}) }));

export const useAxios = () => useContext(AxiosContext);

/**
 * Makes one client for each access token. A client keeps its token, so that a late request of an earlier
 * session never goes out in the name of the member who has signed in since.
 */
export const AxiosProvider = ({ children }: PropsWithChildren) => {
  const { BASE_DOMAIN: baseDomain } = useConfig();
  const auth = useAuth();
  const latestAuth = useRef(auth);
  latestAuth.current = auth;
  const { accessToken } = auth.authState;

  const client = useMemo(
    () =>
      createHttpClient({
        getHeaders: (url) =>
          buildApiHeaders(url, { baseDomain, accessToken, languageTag: getLocale().languageTag }),
        onRefused: (failure) => {
          const { getAccessToken, logout } = latestAuth.current;
          if (!accessToken || accessToken !== getAccessToken()) return;
          if (isSessionInvalidError(failure, accessToken)) logout();
        },
      }),
    [accessToken, baseDomain],
  );

  return <AxiosContext.Provider value={client}>{children}</AxiosContext.Provider>;
};
