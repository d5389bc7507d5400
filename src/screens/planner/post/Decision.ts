import {
  catchError,
  defer,
  map,
  type Observable,
  of,
  switchMap,
  TimeoutError,
  tap,
  throwError,
  throwIfEmpty,
} from 'rxjs';
import { isNotFound, isRefusal } from '@/api/http/ApiError';
import { Delivery } from '@/core/drafts/Delivery';
import type { KeptRecord } from '@/core/drafts/KeptRecord';
import { LONGEST_WAIT_MS } from '@/core/hooks/useOneAtATime';
import { answerWithin, LONGEST_DELIVERY_MS } from '@/platform/absence/patience';
import type { PostDecision, TakenDecision, UnansweredDecision } from '@/shared/records/postDecision';
import type { PublishPost } from '@/shared/records/publishPost';
import { isDeepEqual } from '@/shared/utils/isDeepEqual';
import { isSameVersion } from '@/shared/utils/posts/postVersion';
import { serviceNow } from '@/shared/utils/serviceClock';
import { isGone } from './hasCounted';

export interface DecisionSteps {
  taken: TakenDecision;
  /** Where it is noted that one has gone out: the app can end before its answer. */
  note: KeptRecord<{ unanswered?: UnansweredDecision }>;
  /** Reads how the service holds the post. */
  look: () => Observable<unknown>;
  /** The post as it was read last. None: it is gone. */
  now: () => PublishPost | undefined;
  /** Tells the service. */
  send: () => Observable<unknown>;
  /** Whether the post, as it was read last, shows that a decision was taken. */
  hasCounted: (taken: TakenDecision) => boolean;
  /** Also when the member has left the page meanwhile. */
  onDone: () => void;
  /** After that, or when nobody has to hear of it. */
  onEnd: () => void;
  onFail: (error: unknown) => void;
  /** The member has signed out meanwhile: nobody knows whether it counts. */
  onLeft: () => void;
}

/** What is left of the longest wait for finding out whether the decision has counted. */
const LAST_LOOK_MS = 5_000;
const LONGEST_SENDING_MS = LONGEST_DELIVERY_MS - LONGEST_WAIT_MS - LAST_LOOK_MS;

/** In place of an answer: the post has shown it long ago, and the member is at something else by now. */
const SHOWN = Symbol('shown');

/** No answer comes from the store of a member who has left. That is none: the decision may be lost as well. */
class LeftError extends Error {}

/** The post is another one than the member has seen, and nothing was sent. */
export class PostChangedError extends Error {}

/**
 * What one member decides about one post, one decision at a time, wherever it is taken. It is about what they saw: right
 * before it goes out the post is looked at, and when it is another one by now, nothing is sent. Each counts once: the
 * same look finds those whose answer was lost.
 */
export class Decision {
  private readonly delivery = new Delivery();
  private name?: PostDecision;
  readonly changed$ = this.delivery.changed$.asObservable();

  /** The one that is on its way. */
  get running() {
    return this.delivery.isRunning ? this.name : undefined;
  }

  take(steps: DecisionSteps) {
    if (this.running) return;
    this.name = steps.taken.name;
    const decided$ = defer(steps.look).pipe(
      answerWithin(LONGEST_WAIT_MS),
      switchMap(() => {
        if (this.hasCountedBefore(steps)) return of(true);
        const now = steps.now();
        // A colleague was faster, and that is all that was wanted.
        if (steps.taken.name === 'delete' && isGone(now)) return of(true);
        if (!now || !isSameVersion(steps.taken.seen, now)) throw new PostChangedError();
        return this.send(steps);
      }),
      // With its looks, a decision could go on after the member was free to take the next one.
      answerWithin(LONGEST_DELIVERY_MS),
      throwIfEmpty(() => new LeftError()),
    );
    this.delivery
      .send(decided$, (answer) => {
        if (answer !== SHOWN) steps.onDone();
      })
      .subscribe({
        complete: steps.onEnd,
        error: (error) => (error instanceof LeftError ? steps.onLeft() : steps.onFail(error)),
      });
  }

  /** Whoever has seen what became of the last one means another one. */
  private hasCountedBefore({ taken: { name, payload, seen }, note, hasCounted }: DecisionSteps) {
    const last = note.value?.unanswered;
    const isAgain =
      last?.name === name && isDeepEqual(last.payload, payload) && isSameVersion(last.seen, seen);
    if (!isAgain || !hasCounted(last)) return false;
    note.write({});
    return true;
  }

  private send({ taken, note, send, look, hasCounted }: DecisionSteps): Observable<unknown> {
    note.write({ unanswered: { ...taken, at: serviceNow().getTime() } });
    return send().pipe(
      answerWithin(LONGEST_SENDING_MS),
      tap(() => note.write({})),
      catchError((failure) => {
        if (isRefusal(failure)) note.write({});
        const isMaybeGone = taken.name === 'delete' && isNotFound(failure);
        if (isRefusal(failure) && !isMaybeGone) {
          // Mostly because somebody else was faster.
          look().subscribe({ error: () => {} });
          throw failure;
        }
        const isTooLate = failure instanceof TimeoutError;
        if (isTooLate && hasCounted(taken)) return of(SHOWN);
        return look().pipe(
          answerWithin(isTooLate ? LAST_LOOK_MS : LONGEST_WAIT_MS),
          catchError(() => throwError(() => failure)),
          map(() => {
            if (!hasCounted(taken)) throw failure;
          }),
        );
      }),
    );
  }
}
