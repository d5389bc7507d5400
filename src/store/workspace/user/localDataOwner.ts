import Storage from '@react-native-async-storage/async-storage';
import {
  BehaviorSubject,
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
  Subscription,
  takeUntil,
  tap,
  throwError,
  timeout,
  timer,
} from 'rxjs';
import { drafts, isDraftKey } from '@/core/drafts/drafts';
import { unkept$ } from '@/core/drafts/KeptRecord';
import type { Logger } from '@/core/logger/logger';
import { AsyncStorage } from '@/core/storage/asyncStorage';
import { pauseAfter } from '@/shared/utils/pauseAfter';
import type { StoreAction } from '@/store/core/actions';
import { spaceEntityActions } from '@/store/core/contextActions';
import { spacePrefsActions } from '../spacePrefs/actions';

const OWNER_KEY = 'LOCAL_DATA_OWNER';
/** A device storage that never answers must neither keep the app closed nor hold back later writes. */
export const LONGEST_STORAGE_WAIT_MS = 3_000;

/**
 * True while a member is signed in of whom it is not known whether the device keeps their data or another one's. Then
 * nothing of it is shown, and nothing written over it.
 */
export const isLocalDataHeld$ = new BehaviorSubject(false);

/** The slices of which the device keeps a part. */
const PERSISTED_SLICES = ['spacePrefs', 'spaces'];

const forgetEarlierMember = () => [
  spacePrefsActions.removeAll(),
  spaceEntityActions.setCurrentItemId(undefined),
];

const clearFor = async (userId: string) => {
  const keys = await Storage.getAllKeys();
  await Storage.multiRemove([...keys.filter(isDraftKey), ...PERSISTED_SLICES]);
  await Storage.setItem(OWNER_KEY, JSON.stringify(userId));
};

/**
 * What is being cleared. That runs on when its member signs out meanwhile: the next one has to wait, or would write under a
 * wrong name.
 */
let clearing: Promise<unknown> = Promise.resolve();

const takeOver = (userId: string) => {
  const work = clearFor(userId);
  clearing = work.catch(() => {});
  return work;
};

/** Whose data the device keeps. */
export const localDataOwner$: Observable<string | null> = defer(() => clearing).pipe(
  mergeMap(() => AsyncStorage.getItem<string>(OWNER_KEY)),
  // Everything is tried twice: an untimely refusal is no reason to hide a member's words.
  retry(1),
  timeout(LONGEST_STORAGE_WAIT_MS),
  // A damaged entry would else stay for good, and hide the drafts of every later member.
  catchError((error) => (error instanceof SyntaxError ? of(null) : throwError(() => error))),
);

/** Ends once what the device keeps belongs to this member. Only then are their drafts shown. */
const own = (userId: string): Observable<StoreAction> =>
  localDataOwner$.pipe(
    mergeMap((owner) => {
      if (owner === userId) return EMPTY;
      const note$ = owner ? defer(() => takeOver(userId)) : AsyncStorage.setItem(OWNER_KEY, userId);
      const noted$ = note$.pipe(ignoreElements(), retry(1), timeout(LONGEST_STORAGE_WAIT_MS));
      return owner ? concat(of(...forgetEarlierMember()), noted$) : noted$;
    }),
    tap({
      complete: () => {
        drafts.open();
        if (isLocalDataHeld$.value) isLocalDataHeld$.next(false);
      },
    }),
  );

/** A refusal is mostly over in a moment. */
const REFUSALS_UNTIL_TOLD = 4;

let laterAttempts = Subscription.EMPTY;

const ownLater = (userId: string) =>
  timer(1_000).pipe(
    mergeMap(() => own(userId)),
    retry({
      delay: (_error, count) => {
        // Until it is known, nothing that the member writes is kept.
        if (count === REFUSALS_UNTIL_TOLD) unkept$.next();
        return timer(pauseAfter(count));
      },
    }),
  );

const claim = (userId: string, logger: Logger): Observable<StoreAction> =>
  defer(() => {
    if (drafts.isOpenTo(userId)) return EMPTY;
    laterAttempts.unsubscribe();
    drafts.enter(userId);
    return own(userId).pipe(
      catchError(() => {
        // The member gets in all the same.
        logger.error('It is unknown whose drafts the device keeps');
        isLocalDataHeld$.next(true);
        laterAttempts = ownLater(userId).subscribe();
        return of(...forgetEarlierMember());
      }),
    );
  });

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
