import { catchError, map, type Observable, of, switchMap, timeout } from 'rxjs';
import { isRefusal } from '@/api/http/ApiError';
import type { ComposePostApiService, PublishPostApiService } from '@/api/publishServices';
import type { ComposePostBody, PublishPost } from '@/shared/records/publishPost';
import { isSameVersion } from '@/shared/utils/posts/postVersion';
import { bringsRecord } from '@/store/core/requests';

interface Services {
  composePostApi: Pick<ComposePostApiService, 'update'>;
  publishPostApi: Pick<PublishPostApiService, 'fetchItem'>;
}

/** Somebody else has changed the post since the member opened it, and nothing was sent. */
export class ChangedByOthers extends Error {}

const LONGEST_LOOK_MS = 10_000;

/**
 * Saves a post that was opened as it is given here. A colleague may have corrected it meanwhile: their words would be gone,
 * and nobody would know. So the member is asked first, and says `isMeant`.
 */
export const createPostChange = ({ composePostApi, publishPostApi }: Services, opened: PublishPost) => {
  // After an answer that was lost, the other version can be the member's own.
  let mayBeOut = false;
  const save = (body: ComposePostBody) => {
    const wasLost = mayBeOut;
    mayBeOut = true;
    return composePostApi.update(opened.id, body).pipe(
      bringsRecord(opened.id),
      map((post) => [post]),
      catchError((error) => {
        mayBeOut = wasLost || !isRefusal(error);
        throw error;
      }),
    );
  };
  return (body: ComposePostBody, isMeant = false): Observable<PublishPost[]> => {
    if (isMeant || mayBeOut) return save(body);
    return publishPostApi.fetchItem(opened.id).pipe(
      timeout(LONGEST_LOOK_MS),
      map((now) => isSameVersion(opened, now)),
      // Whoever cannot look can save all the same.
      catchError(() => of(true)),
      switchMap((isSame) => {
        if (!isSame) throw new ChangedByOthers();
        return save(body);
      }),
    );
  };
};
