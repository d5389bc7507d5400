import type { Store } from 'redux';
import { firstValueFrom } from 'rxjs';
import { unkept$ } from '@/core/drafts/KeptRecord';
import type { Logger } from '@/core/logger/logger';
import { AsyncStorage } from '@/core/storage/asyncStorage';
import type { StoreAction } from '../core/actions';
import { isLocalDataHeld$, LONGEST_STORAGE_WAIT_MS } from '../workspace/user/localDataOwner';
import { PERSISTED_FIELDS, type PersistedSlice, rehydrate, type SliceFields } from './restoredSlices';

const REST_AFTER_FAILURE_MS = 5_000;
/** A refusal is mostly over in a moment. */
const REFUSALS_UNTIL_TOLD = 5;

const within = <T>(work: Promise<T>): Promise<T> => {
  let timer: ReturnType<typeof setTimeout>;
  const tooLong = new Promise<never>((_resolve, reject) => {
    timer = setTimeout(
      () => reject(new Error('The device storage does not answer')),
      LONGEST_STORAGE_WAIT_MS,
    );
  });
  return Promise.race([work, tooLong]).finally(() => clearTimeout(timer));
};

const isRecord = (value: unknown): value is Record<string, unknown> =>
  typeof value === 'object' && value !== null && !Array.isArray(value);

/** What was stored, as far as it is whole. */
const readable = (slice: PersistedSlice, stored: unknown): SliceFields | undefined => {
  if (!isRecord(stored)) return undefined;
  if (slice === 'spaces') {
    return typeof stored.currentItemId === 'string' ? { currentItemId: stored.currentItemId } : undefined;
  }
  const { entities, ids } = stored;
  if (!isRecord(entities) || !Array.isArray(ids)) return undefined;
  const whole = ids.filter((id) => Object.hasOwn(entities, id) && isRecord(entities[id]));
  return { ids: whole, entities: Object.fromEntries(whole.map((id) => [id, entities[id]])) };
};

// What an earlier store still writes: the next one reads after it.
const unfinished = new Map<PersistedSlice, Promise<void>>();

const persistSlice = (slice: PersistedSlice, store: Store<object, StoreAction>, logger: Logger) => {
  const pick = () => {
    const state = (store.getState() as Record<string, SliceFields | undefined>)[slice];
    return PERSISTED_FIELDS[slice].map((field) => state?.[field]);
  };
  const atStart = pick();
  /** The fields as the device has them; absent until it has told them, so that nothing is overwritten. */
  let kept: unknown[] | undefined;
  let writing: Promise<void> | undefined;
  let rest: ReturnType<typeof setTimeout> | undefined;
  let isStopped = false;
  let refusals = 0;

  const isKept = (fields: unknown[]) => fields.every((value, i) => value === kept?.[i]);

  const writeChanges = async () => {
    for (let fields = pick(); kept && !isKept(fields); fields = pick()) {
      const before = kept;
      kept = fields;
      const item = Object.fromEntries(PERSISTED_FIELDS[slice].map((field, i) => [field, fields[i]]));
      try {
        await within(firstValueFrom(AsyncStorage.setItem(slice, item)));
        refusals = 0;
      } catch {
        logger.error('The device did not keep the latest of', slice);
        kept = before;
        refusals++;
        // The posts that are being written lie there.
        if (slice === 'spacePrefs' && refusals === REFUSALS_UNTIL_TOLD) unkept$.next();
        // The next store writes by now: what this one held is older.
        if (isStopped) return;
        rest = setTimeout(() => {
          rest = undefined;
          void write();
        }, REST_AFTER_FAILURE_MS);
        return;
      }
    }
  };
  const write = () => {
    writing ??= writeChanges().finally(() => {
      writing = undefined;
      // Changed after the last look, and nothing else may ever change.
      if (kept && !rest && !isStopped && !isKept(pick())) void write();
    });
    return writing;
  };

  const read = async () => {
    const stored = readable(slice, await firstValueFrom(AsyncStorage.getItem(slice)));
    if (isLocalDataHeld$.value) return;
    const isUntouched = pick().every((value, i) => value === atStart[i]);
    if (stored) store.dispatch(rehydrate({ [slice]: stored }));
    kept = isUntouched ? pick() : atStart;
  };
  const readBack = async () => {
    await within(unfinished.get(slice) ?? Promise.resolve()).catch(() => {});
    // Asked twice: drafts must not be overwritten because of one untimely refusal.
    await read()
      .catch(read)
      .catch(() => {
        logger.error('The device could not give back', slice);
        if (!isLocalDataHeld$.value) kept = atStart;
      });
    await write();
  };

  let reading = Promise.resolve();
  const ownership = isLocalDataHeld$.subscribe((isHeld) => {
    if (isHeld) kept = undefined;
    else reading = readBack();
  });
  const stopListening = store.subscribe(() => {
    if (!rest) void write();
  });
  return {
    restored: within(reading).catch(() => {}),
    stop: () => {
      isStopped = true;
      ownership.unsubscribe();
      stopListening();
      clearTimeout(rest);
      // Tried twice: nobody comes back to it later.
      unfinished.set(slice, reading.then(write).then(write));
    },
  };
};

/** Fills the store with what the device keeps of it, and from then on keeps every change. */
export const startPersistence = (store: Store<object, StoreAction>, logger: Logger) => {
  const slices = (Object.keys(PERSISTED_FIELDS) as PersistedSlice[]).map((slice) =>
    persistSlice(slice, store, logger),
  );
  return {
    /** Settles in any case: a damaged or silent storage reads as an empty one. */
    restored: Promise.all(slices.map(({ restored }) => restored)),
    stop: () => {
      for (const { stop } of slices) stop();
    },
  };
};
