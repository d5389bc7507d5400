import { EMPTY, filter, mergeMap, type Observable, take } from 'rxjs';
import { isId } from '@/shared/utils/isId';
import type { PusherChannel, PusherService } from './PusherService';

type SpaceChannel =
  'spaceChannel' | 'engageChannel' | 'publishChannel' | 'storyChannel' | 'assetManagerChannel';

/** One channel of the current space, or of the next one chosen. Nothing comes where no service is. */
export const currentSpaceChannel = (
  pusher: PusherService | undefined,
  spaceId$: Observable<string | undefined>,
  channel: SpaceChannel,
): Observable<PusherChannel> =>
  pusher
    ? spaceId$.pipe(
        filter(isId),
        take(1),
        mergeMap((spaceId) => pusher[channel](spaceId).pipe(take(1))),
      )
    : EMPTY;
