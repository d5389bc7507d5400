import { catchError, defer, type Observable, switchMap, throwError } from 'rxjs';
import { ApiError } from './ApiError';

const createForm = async (fill: (form: FormData) => Promise<void>) => {
  const form = new FormData();
  await fill(form);
  return form;
};

/** Fills a form for each subscription and sends it. A file that cannot be read ends the stream like a refusal. */
export const sendForm = <Answer>(
  fill: (form: FormData) => Promise<void>,
  send: (form: FormData) => Observable<Answer>,
) =>
  defer(() => createForm(fill)).pipe(
    catchError((error) => throwError(() => new ApiError(error))),
    switchMap(send),
  );
