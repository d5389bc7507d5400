import { createContext, useContext } from 'react';
import { defer, map, type Observable, timeout } from 'rxjs';
import { AppConfig } from '@/core/config/AppConfig';
import { secureStore } from '@/platform/secureStore';

/** The one entry of the secure store: the member's access token. */
export const KeychainTokenItem = { service: `com.${AppConfig.APP_NAME}`, username: 'token' };

// Written over an entry that the store refuses to remove. No server issues it, so it reads as signed out.
export const SIGNED_OUT = 'signed-out';

interface KeychainOptions {
  service: string;
}

const byDefault: KeychainOptions = { service: KeychainTokenItem.service };

// Start and sign-out wait for the store: one that never answers counts as one that refuses.
const LONGEST_KEYCHAIN_WAIT_MS = 15_000;
const ask = <Answer>(work: () => Promise<Answer>) => defer(work).pipe(timeout(LONGEST_KEYCHAIN_WAIT_MS));

let early: Promise<string | undefined> | undefined;

/** Reads the token while the app is still being put together, which then finds it read. */
export const readTokenEarly = () => {
  early = secureStore.read(KeychainTokenItem.service);
  early.catch(() => {});
  return early;
};

const readToken = (service: string) => {
  const read = service === KeychainTokenItem.service ? early : undefined;
  early = undefined;
  return read ?? secureStore.read(service);
};

const keychain = {
  setGenericPassword: (
    password: string,
    username: string = KeychainTokenItem.username,
    options: KeychainOptions = byDefault,
  ): Observable<boolean> =>
    ask(() => secureStore.write(options.service, username, password)).pipe(map(() => true)),
  getGenericPassword: (options: KeychainOptions = byDefault): Observable<string | undefined> =>
    ask(() => readToken(options.service)),
  resetGenericPassword: (options: KeychainOptions = byDefault): Observable<boolean> =>
    ask(() => secureStore.remove(options.service)).pipe(map(() => true)),
};

export type Keychain = typeof keychain;

export const KeychainContext = createContext<Keychain>(keychain);

export const useKeychain = () => useContext(KeychainContext);
