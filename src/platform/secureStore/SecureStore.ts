export interface SecureStore {
  write: (service: string, userName: string, password: string) => Promise<void>;
  /** Nothing when there is no entry. */
  read: (service: string) => Promise<string | undefined>;
  remove: (service: string) => Promise<void>;
}

/** Among the app's own values since its first start on this device. Whoever clears them has to leave it. */
export const INSTALLED_KEY = 'IS_INSTALLED';
