import { catchError, defer, from, map, type Observable, of, switchMap, throwError } from 'rxjs';
import { ApiError } from './ApiError';

/** Fills a form for each subscription and sends it. A file that cannot be read ends the stream like a refusal. */
export const sendForm = <Answer>(
  fill: (form: FormData) => Promise<void> | void,
  send: (form: FormData) => Observable<Answer>,
) =>
  defer(() => {
    const form = new FormData();
    const reading = fill(form);
    return reading ? from(reading).pipe(map(() => form)) : of(form);
  }).pipe(
    catchError((error) => throwError(() => new ApiError(error))),
    switchMap(send),
  );
