import { Observable } from 'rxjs';

/** For what can wait until the letter that was just typed is on the screen, or the page that was just opened. */
export const afterDrawing = (work: () => void) => {
  requestAnimationFrame(() => setTimeout(work));
};

/** Emits once, then. */
export const drawn$ = new Observable<void>((subscriber) =>
  afterDrawing(() => {
    subscriber.next();
    subscriber.complete();
  }),
);
