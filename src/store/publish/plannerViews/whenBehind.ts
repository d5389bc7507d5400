import { EMPTY, map, merge, type Observable, switchMap } from 'rxjs';
import { type Action$, isOfType } from '@/store/core/operators';
import { currentSpaceChannel, whenJoined } from '@/store/core/realtime/currentSpaceChannel';
import type { PusherService } from '@/store/core/realtime/PusherService';
import { whileWatched } from '@/store/core/realtime/whileWatched';
import { plannerPostsActions } from '../plannerPosts/actions';
import { plannerViewsActions } from './actions';

/**
 * Emits when the shown posts may no longer be as the service has them: the member returns to them, or the connection
 * does, and what changed before that was never told. `other$` adds reasons of one's own, which count while somebody
 * looks.
 */
export const whenBehind = (
  action$: Action$,
  spaceId$: Observable<string | undefined>,
  pusher: PusherService | undefined,
  other$: Observable<unknown> = EMPTY,
): Observable<unknown> =>
  merge(
    action$.pipe(isOfType(plannerViewsActions.readAgain)),
    whileWatched(action$, plannerPostsActions, spaceId$, () =>
      merge(
        currentSpaceChannel(pusher, spaceId$, 'publishChannel').pipe(
          switchMap((channel) => (pusher ? whenJoined(pusher, channel) : EMPTY)),
        ),
        other$,
      ).pipe(map(() => 'behind')),
    ),
  );
