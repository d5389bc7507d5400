import { defer, finalize, type Observable } from 'rxjs';
import type { LoginRouteParams } from '../routes';

let running = 0;

/** A sign-in that the member has begun, while its answer is on its way or the system's browser lies above the app. */
export const ownSignIn = <Answer>(request$: Observable<Answer>): Observable<Answer> =>
  defer(() => {
    running++;
    return request$.pipe(finalize(() => running--));
  });

/** Whether the member is about to sign in. Anybody can send a link: none takes the place of what they have begun. */
export const isSigningIn = (page?: { name: string; params?: object }) => {
  const { isFromSso, isByLink }: LoginRouteParams & { isByLink?: boolean } = page?.params ?? {};
  return (
    running > 0 ||
    page?.name === 'SSOLoginWebview' ||
    (page?.name === 'TfaLogin' && !isByLink) ||
    (page?.name === 'Login' && !!isFromSso)
  );
};
