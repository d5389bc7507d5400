import { catchError, forkJoin, map, type Observable, of, switchMap } from 'rxjs';
import { drafts } from '@/core/drafts/drafts';
import { whenRead } from '@/core/drafts/KeptRecord';
import type { PostOutbox } from '@/core/drafts/PostOutbox';
import { NO_DRAFT, type StoredComposeDrafts } from '@/shared/compose/storedDrafts';
import type { UnsavedEdit } from '@/shared/records/draft';
import { isAllOut, type PostServices } from './createPosts';

/** Whether the service has the stored draft, although nobody could tell when it went out. */
const isOut = (services: PostServices, outbox: PostOutbox, spaceId: string, draft = NO_DRAFT) => {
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

/** What the device keeps of a stored post that is edited or copied, without a copy that the service has meanwhile. */
export const findUnsavedEdit = (
  services: PostServices,
  spaceId: string,
  recordId: string,
): Observable<UnsavedEdit | undefined> => {
  const edit = drafts.editOf(recordId);
  const outbox = drafts.outboxOf(recordId);
  return forkJoin([whenRead(edit), whenRead(outbox)]).pipe(
    switchMap(() => isOut(services, outbox, spaceId, edit.value?.unsaved?.draft ?? outbox.value?.draft)),
    map((isSent) => {
      if (isSent) {
        edit.write({});
        outbox.forget();
      }
      return edit.value?.unsaved;
    }),
  );
};
