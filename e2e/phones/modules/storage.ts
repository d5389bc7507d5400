// What a phone keeps between two starts of the app.

type Entry = { service: string; username: string; password: string; storage: string };
type Answer = (error: { message: string } | null, result?: unknown) => void;

export type Disk = {
  /** The system's store for secrets. */
  secrets: Map<string, Entry>;
  /** The app's own values. */
  values: Map<string, string>;
  /** What a value waits for before the phone tells it. */
  holds: Map<string, Promise<unknown>>;
  /** Files by their address, such as a picture of the photo library. */
  files: Map<string, Buffer>;
  push: { token?: string; isRegistered: boolean };
  /** What was picked while the app had ended. */
  picked?: Record<string, unknown>[];
  /** The questions of the system that the member has answered. */
  answered: Set<string>;
};

/** Android gives the app's own values no more than this. */
const ROOM = 6 * 1024 * 1024;

export const createDisk = (): Disk => ({
  secrets: new Map(),
  values: new Map(),
  holds: new Map(),
  files: new Map(),
  push: { isRegistered: false },
  answered: new Set(),
});

/** The member deletes the app. An iPhone keeps its secrets, for when it is installed again. */
export const deleteApp = (disk: Disk, isIos: boolean) => {
  if (!isIos) disk.secrets.clear();
  disk.values.clear();
  disk.files.clear();
  disk.answered.clear();
  disk.push = { isRegistered: false };
};

export const createStorage = (
  { secrets, values, holds }: Disk,
  isIos: boolean,
  soon: (work: () => void) => void,
) => {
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
      multiGet: (keys: string[], answer: Answer) => {
        const tell = () =>
          reply(
            answer,
            keys.map((key) => [key, values.get(key) ?? null]),
          );
        const held = keys.flatMap((key) => holds.get(key) ?? []);
        if (held.length > 0) Promise.all(held).then(tell);
        else tell();
      },
      multiSet: (pairs: [string, string][], answer: Answer) => {
        const next = new Map([...values, ...pairs]);
        const size = [...next].reduce((sum, pair) => sum + Buffer.byteLength(pair.join('')), 0);
        if (!isIos && size > ROOM) {
          soon(() => answer({ message: 'database or disk is full (code 13 SQLITE_FULL)' }));
          return;
        }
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
