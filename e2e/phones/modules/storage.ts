// What a phone keeps between two starts of the app.

type Entry = { service: string; username: string; password: string; storage: string };
type Answer = (error: Error | null, result?: unknown) => void;

export type Disk = {
  /** The system's store for secrets. */
  secrets: Map<string, Entry>;
  /** The app's own values. */
  values: Map<string, string>;
  /** Files by their address, such as a picture of the photo library. */
  files: Map<string, Buffer>;
  push: { token?: string; isRegistered: boolean };
};

export const createDisk = (): Disk => ({
  secrets: new Map(),
  values: new Map(),
  files: new Map(),
  push: { isRegistered: false },
});

export const createStorage = ({ secrets, values }: Disk, soon: (work: () => void) => void) => {
  const reply = (answer: Answer, result?: unknown) => soon(() => answer(null, result));
  return {
    RNKeychainManager: {
      getGenericPasswordForOptions: async ({ service }: Entry) => secrets.get(service) ?? false,
      setGenericPasswordForOptions: async ({ service }: Entry, username: string, password: string) => {
        secrets.set(service, { service, username, password, storage: 'memory' });
        return { service, storage: 'memory' };
      },
      resetGenericPasswordForOptions: async ({ service }: Entry) => {
        secrets.delete(service);
        return true;
      },
    },
    RNCAsyncStorage: {
      multiGet: (keys: string[], answer: Answer) =>
        reply(
          answer,
          keys.map((key) => [key, values.get(key) ?? null]),
        ),
      multiSet: (pairs: [string, string][], answer: Answer) => {
        for (const [key, value] of pairs) values.set(key, value);
        reply(answer);
      },
      multiRemove: (keys: string[], answer: Answer) => {
        for (const key of keys) values.delete(key);
        reply(answer);
      },
      getAllKeys: (answer: Answer) => reply(answer, [...values.keys()]),
      clear: (answer: Answer) => {
        values.clear();
        reply(answer);
      },
    },
  };
};
