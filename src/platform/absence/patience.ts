import { type MonoTypeOperatorFunction, map, Observable, raceWith, TimeoutError } from 'rxjs';
import { livedTime } from '../steadyTime';
import { presence } from './presence';

/**
 * On a dead connection a request never ends by itself. After this time the member may go on with their text. It is long
 * on purpose: a text that is only slow would be sent a second time.
 */
export const LONGEST_DELIVERY_MS = 120_000;

/** For what has come meanwhile to be heard, and for what is asked again because of the return. */
const HEARING_MS = 20_000;

interface Wait {
  /** How long after a return it ends at the earliest. */
  hearingMs?: number;
  /** While the member stays, it has no end. */
  endsOnReturnOnly?: boolean;
}

/**
 * Emits once somebody has waited for so long, as a member lives it. It never ends while they are away, or right when they
 * come back: the timers of an iPhone that has slept fall due at once, before the answers that wait to be heard, and those
 * of an Android phone have slept as well.
 */
export const whenOverdue = (
  longestWaitMs: number,
  { hearingMs = HEARING_MS, endsOnReturnOnly = false }: Wait = {},
) =>
  new Observable<void>((subscriber) => {
    const begin = livedTime();
    let timer: ReturnType<typeof setTimeout> | undefined;
    const waitFor = (milliseconds: number) => {
      clearTimeout(timer);
      timer = setTimeout(() => {
        if (presence.isAway()) return;
        subscriber.next();
        subscriber.complete();
      }, milliseconds);
    };
    const returns = presence.returned$.subscribe(() =>
      waitFor(Math.max(begin + longestWaitMs - livedTime(), hearingMs)),
    );
    if (!endsOnReturnOnly) waitFor(longestWaitMs);
    return () => {
      clearTimeout(timer);
      returns.unsubscribe();
    };
  });

/** Fails with a TimeoutError when no answer comes in time. */
export const answerWithin = <Answer>(longestWaitMs: number): MonoTypeOperatorFunction<Answer> =>
  raceWith(
    whenOverdue(longestWaitMs).pipe(
      map(() => {
        throw new TimeoutError();
      }),
    ),
  );
