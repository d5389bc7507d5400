import { type Observable, switchMap, timer } from 'rxjs';

/** Waits before it subscribes to `source`. Who leaves during the wait never starts the source. */
export const timerOp = <T>(delay: number, source: Observable<T>): Observable<T> =>
  timer(delay).pipe(switchMap(() => source));
