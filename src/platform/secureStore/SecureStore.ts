export interface SecureStore {
  write: (service: string, userName: string, password: string) => Promise<void>;
  /** Nothing when there is no entry. */
  read: (service: string) => Promise<string | undefined>;
  remove: (service: string) => Promise<void>;
}
