import { type Auth, type AuthState, useAuth } from './AuthProvider';

/** Who is signed in. Another host may tell it by `getAccessToken` alone, or not at all. */
export const useSession = (): AuthState => {
  const { authState, getAccessToken }: Partial<Auth> = useAuth();
  return authState ?? { accessToken: getAccessToken?.() };
};
