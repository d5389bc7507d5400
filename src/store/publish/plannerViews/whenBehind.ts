import { auditTime, distinct, EMPTY, filter, map, merge, type Observable, switchMap } from 'rxjs';
import { isUnavailableApiError } from '@/api/http/ApiError';
import { CommonConstants } from '@/shared/constants/CommonConstants';
import { type Action$, isAnswer, isOfType } from '@/store/core/operators';
import { currentSpaceChannel, whenJoined } from '@/store/core/realtime/currentSpaceChannel';
import type { PusherService } from '@/store/core/realtime/PusherService';
import { whileWatched } from '@/store/core/realtime/whileWatched';
import { plannerPostsActions } from '../plannerPosts/actions';
import { plannerViewsActions } from './actions';

/**
 * A post that the service did not hand out leaves every list. It may have been a passing refusal, and then the list still
 * names it. Once for each post: what is named and refused for good would be asked for without an end.
 */
const whenPostsGo = (action$: Action$) =>
  action$.pipe(
    isAnswer(plannerPostsActions.fetchItem.fail),
    filter(({ payload }) => isUnavailableApiError(payload)),
    distinct(({ meta }) => meta.payload),
    auditTime(CommonConstants.API_SYNC_DELAY),
  );

/**
 * Emits when the shown posts may no longer be as the service has them: the member returns to them, or the connection
 * does, and what changed before that was never told, or a post was refused. `other$` adds reasons of one's own, which count while somebody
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
        whenPostsGo(action$),
        other$,
      ).pipe(map(() => 'behind')),
    ),
  );
