import { createContext, useContext } from 'react';
import { defer, map, type Observable } from 'rxjs';
import { AppConfig } from '@/core/config/AppConfig';
import { secureStore } from '@/platform/secureStore';

/** The one entry of the secure store: the member's access token. */
export const KeychainTokenItem = { service: `com.${AppConfig.APP_NAME}`, username: 'token' };

export interface KeychainOptions {
  service: string;
}

const byDefault: KeychainOptions = { service: KeychainTokenItem.service };

const keychain = {
  setGenericPassword: (
    password: string,
    username: string = KeychainTokenItem.username,
    options: KeychainOptions = byDefault,
  ): Observable<boolean> =>
    defer(() => secureStore.write(options.service, username, password)).pipe(map(() => true)),
  getGenericPassword: (options: KeychainOptions = byDefault): Observable<string | undefined> =>
    defer(() => secureStore.read(options.service)),
  resetGenericPassword: (options: KeychainOptions = byDefault): Observable<boolean> =>
    defer(() => secureStore.remove(options.service)).pipe(map(() => true)),
};

export type Keychain = typeof keychain;

export const KeychainContext = createContext<Keychain>(keychain);

export const useKeychain = () => useContext(KeychainContext);
