import {
  createContext,
  type PropsWithChildren,
  useCallback,
  useContext,
  useEffect,
  useMemo,
  useRef,
  useState,
} from 'react';
import { catchError, concatMap, defer, EMPTY, type Observable, Subject } from 'rxjs';
import { useLogger } from '@/core/logger/logger';
import { SIGNED_OUT, useKeychain } from './keychain';

/** Given to `logout` when the service has ended the session, and not the member. */
export const SESSION_ENDED = 'SESSION_ENDED';

export interface AuthState {
  accessToken?: string;
  /** The member is out against their will, and wants to know why. */
  hasSessionEnded?: boolean;
}

export interface Auth {
  authState: AuthState;
  getAccessToken: () => string | undefined;
  isAuthenticated: () => boolean;
  /** The member is signed out, or about to be: whatever a page says now, nobody reads it. */
  hasLeft?: () => boolean;
  setAuthState: (state: AuthState) => void;
  login: (accessToken: string) => void;
  logout: (cause?: unknown) => void;
}

export const AuthContext = createContext<Auth>({
  authState: {},
  getAccessToken: () => undefined,
  isAuthenticated: () => false,
  setAuthState: () => {},
  login: () => {},
  logout: () => {},
});

export const useAuth = () => useContext(AuthContext);

/**
 * Holds the member's access token. Its functions keep their identity and read the token when they are
 * called, so a client made once for a token never works with an older one.
 */
export const AuthProvider = ({ children }: PropsWithChildren) => {
  const { setGenericPassword, getGenericPassword, resetGenericPassword } = useKeychain();
  const logger = useLogger();
  const [authState, setHeldState] = useState<AuthState>({});
  const [ready, setReady] = useState(false);
  const current = useRef<AuthState>({});
  const leaving = useRef<AuthState | undefined>(undefined);

  const setAuthState = useCallback((state: AuthState) => {
    current.current = state;
    setHeldState(state);
  }, []);

  // One after another: a removal that overtakes a later write would throw the new token away.
  const [storeWork$] = useState(() => new Subject<Observable<unknown>>());
  useEffect(() => {
    const work = storeWork$.pipe(concatMap((task) => task.pipe(catchError(() => EMPTY)))).subscribe();
    return () => work.unsubscribe();
  }, [storeWork$]);

  useEffect(() => {
    const start = (accessToken?: string) => {
      if (accessToken !== undefined && accessToken !== SIGNED_OUT) setAuthState({ accessToken });
      setReady(true);
    };
    const reading = getGenericPassword().subscribe({
      next: start,
      error: () => start(),
      // Nothing may be there to read.
      complete: () => start(),
    });
    return () => reading.unsubscribe();
  }, [getGenericPassword, setAuthState]);

  const login = useCallback(
    (accessToken: string) => {
      storeWork$.next(setGenericPassword(accessToken));
      setAuthState({ accessToken });
    },
    [setAuthState, setGenericPassword, storeWork$],
  );

  const logout = useCallback(
    (cause?: unknown) => {
      const state = current.current;
      if (!state.accessToken || leaving.current === state) return;
      leaving.current = state;
      const signOut = () => {
        // Who has signed in meanwhile stays signed in.
        if (current.current === state) setAuthState(cause === SESSION_ENDED ? { hasSessionEnded: true } : {});
      };
      storeWork$.next(
        defer(() => resetGenericPassword()).pipe(
          catchError(() => {
            logger.error('The access token could not be removed from the secure store');
            signOut();
            return setGenericPassword(SIGNED_OUT);
          }),
          concatMap(() => {
            signOut();
            return EMPTY;
          }),
        ),
      );
    },
    [logger, resetGenericPassword, setAuthState, setGenericPassword, storeWork$],
  );

  const value = useMemo<Auth>(
    () => ({
      authState,
      getAccessToken: () => current.current.accessToken,
      isAuthenticated: () => !!current.current.accessToken,
      hasLeft: () => !current.current.accessToken || leaving.current === current.current,
      setAuthState,
      login,
      logout,
    }),
    [authState, login, logout, setAuthState],
  );

  return ready ? <AuthContext.Provider value={value}>{children}</AuthContext.Provider> : null;
};
