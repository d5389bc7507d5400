import { type Observable, ReplaySubject, Subject } from 'rxjs';
import { LONGEST_DELIVERY_MS, whenOverdue } from '@/platform/absence/patience';

/** What one record has on its way to the service. It outlives the screen that sent it, so that nobody sends it again. */
export class Delivery {
  /** After every start and end. */
  readonly changed$ = new Subject<void>();
  /** Of what is on its way: told to everybody who asks, once and to its end. */
  answer$?: Observable<unknown>;

  /** On its way, and no answer yet: nobody may change it or send it again. */
  get isRunning() {
    return !!this.answer$;
  }

  /**
   * The request goes out once and is heard to its end, whoever stops listening. `onAnswer` also hears an answer that
   * comes after the longest wait.
   */
  send<Answer>(request$: Observable<Answer>, onAnswer?: (answer: Answer) => void): Observable<Answer> {
    if (this.answer$) return this.answer$ as Observable<Answer>;
    const answer$ = new ReplaySubject<Answer>();
    this.answer$ = answer$;
    this.changed$.next();
    const end = () => {
      patience.unsubscribe();
      if (this.answer$ !== answer$) return;
      this.answer$ = undefined;
      this.changed$.next();
    };
    const patience = whenOverdue(LONGEST_DELIVERY_MS).subscribe(() => end());
    request$.subscribe({
      next: (answer) => {
        onAnswer?.(answer);
        answer$.next(answer);
      },
      error: (error) => {
        end();
        answer$.error(error);
      },
      complete: () => {
        end();
        answer$.complete();
      },
    });
    return answer$;
  }
}
