import { createContext, useContext } from 'react';
import { defer, map, type Observable, timeout } from 'rxjs';
import { AppConfig } from '@/core/config/AppConfig';
import { secureStore } from '@/platform/secureStore';

/** The one entry of the secure store: the member's access token. */
export const KeychainTokenItem = { service: `com.${AppConfig.APP_NAME}`, username: 'token' };

interface KeychainOptions {
  service: string;
}

const byDefault: KeychainOptions = { service: KeychainTokenItem.service };

// Start and sign-out wait for the store: one that never answers counts as one that refuses.
const LONGEST_WAIT_MS = 15_000;
const ask = <Answer>(work: () => Promise<Answer>) => defer(work).pipe(timeout(LONGEST_WAIT_MS));

const keychain = {
  setGenericPassword: (
    password: string,
    username: string = KeychainTokenItem.username,
    options: KeychainOptions = byDefault,
  ): Observable<boolean> =>
    ask(() => secureStore.write(options.service, username, password)).pipe(map(() => true)),
  getGenericPassword: (options: KeychainOptions = byDefault): Observable<string | undefined> =>
    ask(() => secureStore.read(options.service)),
  resetGenericPassword: (options: KeychainOptions = byDefault): Observable<boolean> =>
    ask(() => secureStore.remove(options.service)).pipe(map(() => true)),
};

export type Keychain = typeof keychain;

export const KeychainContext = createContext<Keychain>(keychain);

export const useKeychain = () => useContext(KeychainContext);
