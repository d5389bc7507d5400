import { useCallback, useEffect, useMemo, useReducer, useRef } from 'react';
import { type Observable, timeout } from 'rxjs';
import { useLogger } from '@/core/logger/logger';
import { AsyncStorage } from './asyncStorage';

// The screen waits for the stored value, so a silent storage must count as a failed one.
const LONGEST_VALUE_WAIT_MS = 10_000;

interface StoredItem<T> {
  key?: string;
  value?: T;
  /** True once `value` may be used as the first value of a form. */
  loaded: boolean;
  /** Holds and stores the value without drawing anything anew. */
  updateItem: (value: T) => void;
  getItem?: () => Observable<T | null>;
  setItem?: (value: T) => Observable<void>;
  removeItem?: () => Observable<void>;
}

interface Held<T> {
  key?: string;
  value?: T;
  isRead?: boolean;
  isWritten?: boolean;
}

/** One stored value for the life of a screen. Unsent texts have `useDraft`, which outlives the screen. */
export const useAsyncStorage = <T>(key?: string, initialValue?: T): StoredItem<T> => {
  const logger = useLogger();
  const [, drawLoaded] = useReducer((count: number) => count + 1, 0);
  const held = useRef<Held<T>>({ key, value: initialValue });
  // A screen that moves on to another record must not show, or store, what belongs to the one before.
  if (held.current.key !== key) {
    held.current = { key, value: held.current.key ? initialValue : (held.current.value ?? initialValue) };
  }

  useEffect(() => {
    if (initialValue || !key) return;
    const end = () => {
      held.current.isRead = true;
      drawLoaded();
    };
    const stored$ = AsyncStorage.getItem<T>(key).pipe(timeout(LONGEST_VALUE_WAIT_MS));
    const reading = stored$.subscribe({
      next: (stored) => {
        // What was written while the storage answered is newer than its answer.
        if (stored && !held.current.isWritten) held.current.value = stored;
        end();
      },
      error: () => {
        // Without the error itself: it can quote the stored text.
        logger.error('A stored value could not be read', key);
        end();
      },
    });
    return () => reading.unsubscribe();
  }, [initialValue, key, logger]);

  const updateItem = useCallback(
    (value: T) => {
      if (key) {
        AsyncStorage.setItem(key, value).subscribe({
          error: () => logger.error('A value could not be stored', key),
        });
      }
      if (held.current.key === key) Object.assign(held.current, { value, isWritten: true });
    },
    [key, logger],
  );

  const bound = useMemo(
    () =>
      key
        ? {
            getItem: () => AsyncStorage.getItem<T>(key),
            setItem: (value: T) => AsyncStorage.setItem(key, value),
            removeItem: () => AsyncStorage.removeItem(key),
          }
        : undefined,
    [key],
  );

  return {
    key,
    value: held.current.value,
    loaded: !!initialValue || (!!key && !!held.current.isRead),
    updateItem,
    ...bound,
  };
};
