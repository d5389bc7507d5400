import { merge, Observable, share } from 'rxjs';
import { onNetworkReturn } from '../connectivity';
import { presence } from './presence';

/** Emits when the network or the member is back: what was to be asked again later is asked at once. */
export const comeback$ = merge(
  new Observable<void>((subscriber) => onNetworkReturn(() => subscriber.next())),
  presence.returned$,
).pipe(share());
