import { Observable } from 'rxjs';
import { afterDrawing } from '@/shared/utils/afterDrawing';

/** Browsers and phones open some five connections to one host, and the rest queues up. */
const MOST_AT_ONCE = 2;
const LONGEST_PAGE_WAIT_MS = 1_000;

let running = 0;
const waiting = new Set<() => void>();

const letGo = () => {
  for (const start of waiting) {
    if (running >= MOST_AT_ONCE) return;
    start();
  }
};

/**
 * For what a space needs beside its first screen, a dozen records at each start: they wait until that is drawn, leave most
 * connections to what the member looks at, and go out one after another, or after a second at the latest.
 */
export const besideOthers = <T>(source: Observable<T>): Observable<T> =>
  new Observable((subscriber) => {
    let isRunning = false;
    const start = () => {
      waiting.delete(start);
      clearTimeout(timer);
      isRunning = true;
      running += 1;
      subscriber.add(source.subscribe(subscriber));
    };
    const timer = setTimeout(start, LONGEST_PAGE_WAIT_MS);
    subscriber.add(() => {
      clearTimeout(timer);
      waiting.delete(start);
      if (!isRunning) return;
      running -= 1;
      letGo();
    });
    waiting.add(start);
    afterDrawing(letGo);
  });
