import Storage from '@react-native-async-storage/async-storage';
import {
  catchError,
  concat,
  concatMap,
  defer,
  EMPTY,
  ignoreElements,
  type MonoTypeOperatorFunction,
  mergeMap,
  NEVER,
  type Observable,
  of,
  retry,
  takeUntil,
  throwError,
  timeout,
} from 'rxjs';
import type { Logger } from '@/core/logger/logger';
import { AsyncStorage } from '@/core/storage/asyncStorage';
import type { StoreAction } from '@/store/core/actions';
import { spaceEntityActions } from '@/store/core/contextActions';
import { spacePrefsActions } from '../spacePrefs/actions';

const OWNER_KEY = 'LOCAL_DATA_OWNER';
const LONGEST_WAIT_MS = 3_000;

/** Unsent replies and notes lie under the id of their record, followed by one of these. */
const DRAFT_KEY = /\/(reply|note)$/;

const takeOver = async (userId: string) => {
  const keys = await Storage.getAllKeys();
  await Storage.multiRemove(keys.filter((key) => DRAFT_KEY.test(key)));
  await Storage.setItem(OWNER_KEY, JSON.stringify(userId));
};

const claim = (userId: string, logger: Logger): Observable<StoreAction> => {
  const goOn = (message: string) => () => {
    // The member gets in all the same; the owner stays as it was, so the next start tries again.
    logger.error(message);
    return EMPTY;
  };
  // Everything is tried twice: one untimely refusal must not show one member's words to another.
  return defer(() => AsyncStorage.getItem<string>(OWNER_KEY)).pipe(
    retry(1),
    timeout(LONGEST_WAIT_MS),
    // A damaged entry would else stay for good, and every later member get the drafts of the one before.
    catchError((error) => (error instanceof SyntaxError ? of(null) : throwError(() => error))),
    mergeMap((owner) => {
      if (owner === userId) return EMPTY;
      const keep$ = owner ? defer(() => takeOver(userId)) : AsyncStorage.setItem(OWNER_KEY, userId);
      const kept$ = keep$.pipe(
        ignoreElements(),
        retry(1),
        timeout(LONGEST_WAIT_MS),
        catchError(goOn('The drafts of an earlier member could not be removed')),
      );
      return owner
        ? concat(of(spacePrefsActions.removeAll(), spaceEntityActions.setCurrentItemId(undefined)), kept$)
        : kept$;
    }),
    catchError(goOn('It is unknown whose drafts the device keeps')),
  );
};

/**
 * What members leave on the device (drafts, preferences, the last space) belongs to them, not to the device:
 * before the record of a member reaches the store, what another one left is removed. Signing out alone
 * removes nothing.
 */
export const claimLocalData =
  (
    userIdOf: (action: StoreAction) => string | undefined,
    logger: Logger,
    /** Whoever no longer waits for the record doesn't get it after the claim either. */
    cancelled$: Observable<unknown> = NEVER,
  ): MonoTypeOperatorFunction<StoreAction> =>
  (source) =>
    source.pipe(
      concatMap((action) => {
        const userId = userIdOf(action);
        return userId ? concat(claim(userId, logger), of(action)).pipe(takeUntil(cancelled$)) : of(action);
      }),
    );
