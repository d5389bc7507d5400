import { catchError, map, type Observable, of, switchMap } from 'rxjs';
import { whenRead } from '@/core/drafts/KeptRecord';
import type { PostOutbox } from '@/core/drafts/PostOutbox';
import { NO_DRAFT, type StoredComposeDrafts } from '@/shared/compose/storedDrafts';
import { isAllOut, type PostServices } from './createPosts';

/** Whether the service has the stored draft, although nobody could tell when it went out. */
const isOut = (services: PostServices, outbox: PostOutbox, spaceId: string, draft: string) => {
  const { unsure, value } = outbox;
  if (outbox.hasSent(draft) || unsure.length === 0 || value?.draft !== draft)
    return of(outbox.hasSent(draft));
  return isAllOut(services, spaceId, unsure).pipe(
    // Then sending asks again.
    catchError(() => of(false)),
    map((isSent) => {
      if (isSent) outbox.confirm(value);
      return isSent;
    }),
  );
};

/** What the device keeps of a space, without a post that the service has meanwhile. */
export const findUnsentDrafts = (
  services: PostServices,
  outbox: PostOutbox,
  spaceId: string,
  readStored: () => StoredComposeDrafts | undefined,
): Observable<StoredComposeDrafts> =>
  whenRead(outbox).pipe(
    switchMap(() => {
      const draft = readStored()?.composeValueV2;
      const isOut$ = draft && draft !== NO_DRAFT ? isOut(services, outbox, spaceId, draft) : of(false);
      return isOut$.pipe(
        map((isSent) => {
          // A picture may have come up for it meanwhile.
          const stored = readStored();
          return isSent && stored?.composeValueV2 === draft
            ? { ...stored, composeValueV2: NO_DRAFT }
            : { ...stored };
        }),
      );
    }),
  );
