import {
  catchError,
  defer,
  EMPTY,
  map,
  type Observable,
  of,
  switchMap,
  TimeoutError,
  tap,
  throwError,
  timeout,
} from 'rxjs';
import { type ApiError, apiErrorStatus } from '@/api/http/ApiError';
import { Delivery, LONGEST_DELIVERY_MS } from '@/core/drafts/Delivery';
import { LONGEST_WAIT_MS } from '@/core/hooks/useOneAtATime';
import type { PostDecision } from '@/ui/publish/detail/postDecision';

export interface DecisionSteps {
  name: PostDecision;
  /** Tells the service. */
  send: () => Observable<unknown>;
  /** Reads how the service holds the post. */
  look: () => Observable<unknown>;
  /** Names what the member decides about: another name, another question. */
  stage: () => string;
  /** The stage that the member saw when they chose: a question may have stood open since. */
  seen: string;
  /** Whether the post, as it was read last, shows that the decision was taken. */
  hasCounted: () => boolean;
  /** What the member sees may be old. */
  isInDoubt: boolean;
  /** Also when the member has left the page meanwhile. */
  onDone: () => void;
  onFail: (error: unknown) => void;
}

/** Of the longest wait, what is left for finding out whether the decision has counted. */
const LAST_LOOK_MS = 5_000;

/** The post is another one than the member has seen, and nothing was sent. */
export class PostChangedError extends Error {}

const isRefusal = (error: ApiError) => {
  const status = apiErrorStatus(error) ?? 0;
  return status >= 400 && status < 500;
};

/**
 * What one member decides about one post, one decision at a time, wherever it is taken. Each counts once: when the
 * service has not said whether it took the last one, the post is looked at before anything is sent again.
 */
export class Decision {
  private readonly delivery = new Delivery();
  private isUnanswered = false;
  private name?: PostDecision;
  readonly changed$ = this.delivery.changed$.asObservable();

  /** The one that is on its way. */
  get running() {
    return this.delivery.isRunning ? this.name : undefined;
  }

  take(steps: DecisionSteps) {
    if (this.running) return;
    this.name = steps.name;
    const isInDoubt = this.isUnanswered || steps.isInDoubt || steps.stage() !== steps.seen;
    const hasCounted$ = defer(() => (isInDoubt ? this.lookFirst(steps) : of(false)));
    const decided$ = hasCounted$.pipe(
      switchMap((isDone) => (isDone ? of(true) : this.send(steps))),
      // With its looks, a decision could go on after the member was free to take the next one.
      timeout({ first: LONGEST_DELIVERY_MS }),
    );
    this.delivery.send(decided$, steps.onDone).subscribe({ error: steps.onFail });
  }

  /** Answers whether an earlier attempt has counted after all. */
  private lookFirst({ look, stage, seen, hasCounted }: DecisionSteps) {
    return look().pipe(
      timeout({ first: LONGEST_WAIT_MS }),
      map(() => {
        if (this.isUnanswered && hasCounted()) {
          this.isUnanswered = false;
          return true;
        }
        if (stage() !== seen) throw new PostChangedError();
        return false;
      }),
    );
  }

  private send({ send, look, hasCounted }: DecisionSteps): Observable<unknown> {
    this.isUnanswered = true;
    return send().pipe(
      timeout({ first: LONGEST_DELIVERY_MS - LAST_LOOK_MS }),
      tap(() => {
        this.isUnanswered = false;
      }),
      catchError((failure) => {
        if (isRefusal(failure)) {
          this.isUnanswered = false;
          // Mostly because somebody else was faster.
          look().subscribe({ error: () => {} });
          throw failure;
        }
        const isTooLate = failure instanceof TimeoutError;
        // Live changes have shown it long ago, and the member is at something else by now.
        if (isTooLate && hasCounted()) return EMPTY;
        return look().pipe(
          timeout({ first: isTooLate ? LAST_LOOK_MS : LONGEST_WAIT_MS }),
          catchError(() => throwError(() => failure)),
          map(() => {
            if (!hasCounted()) throw failure;
          }),
        );
      }),
    );
  }
}
