import Storage from '@react-native-async-storage/async-storage';
import { defer, from, type Observable, shareReplay } from 'rxjs';
import { INSTALLED_KEY } from '@/platform/secureStore/SecureStore';
import { parseStored } from '@/shared/utils/parseStored';

// Begun at the call, so the removal happens even when nobody waits for it.
const started = (work: Promise<void>): Observable<void> => {
  const done$ = from(work).pipe(shareReplay(1));
  done$.subscribe({ error: () => {} });
  return done$;
};

const clear = async () => {
  const keys = await Storage.getAllKeys();
  await Storage.multiRemove(keys.filter((key) => key !== INSTALLED_KEY));
};

/** Small values of the app, kept on the device as JSON texts. Reads and writes begin at subscription. */
export const AsyncStorage = {
  setItem: (key: string, value: unknown): Observable<void> =>
    defer(() => Storage.setItem(key, JSON.stringify(value ?? null))),
  getItem: <T = unknown>(key: string): Observable<T | null> =>
    defer(async () => {
      const text = await Storage.getItem(key);
      return text ? parseStored<T>(text) : null;
    }),
  removeItem: (key: string): Observable<void> => started(Storage.removeItem(key)),
  clear: (): Observable<void> => started(clear()),
};
