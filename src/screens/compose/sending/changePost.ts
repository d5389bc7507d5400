import { catchError, defer, filter, map, type Observable, of, switchMap, tap, timeout } from 'rxjs';
import { type ApiError, isNotFound, isRefusal } from '@/api/http/ApiError';
import type { ComposePostApiService, PublishPostApiService } from '@/api/publishServices';
import { isHeldAs, isLabelledAs, isSameSending, type SentPost, toSentPost } from '@/shared/compose/sentPosts';
import type { ComposePostBody, PublishPost } from '@/shared/records/publishPost';
import { isAlike } from '@/shared/utils/isAlike';
import { isAtSameStep, isSameVersion } from '@/shared/utils/posts/postVersion';
import { serviceNow } from '@/shared/utils/serviceClock';
import { withNews } from '@/shared/utils/withNews';
import { bringsRecord, changesRecord } from '@/store/core/requests';
import { findIfLost } from './findIfLost';

interface Services {
  composePostApi: Pick<ComposePostApiService, 'update'>;
  publishPostApi: Pick<PublishPostApiService, 'fetchItem'>;
}

/** Somebody else has changed the post since the member opened it, and nothing was sent. */
export class ChangedByOthers extends Error {}

/** Nobody can save anything of it any more, as when it was published or deleted meanwhile. */
export class NotEditableAnyMore extends Error {}

const LONGEST_LOOK_MS = 10_000;

interface Change {
  sent: SentPost;
  before: PublishPost;
}

/** The post is as it was sent, and was not before: some change only its labels. */
const hasArrived = ({ sent, before }: Change, now: PublishPost) =>
  isHeldAs(sent, now) &&
  (!isSameVersion(before, now) || (isLabelledAs(sent, now) && !isLabelledAs(sent, before)));

/** What would go out of a stored post that nobody has changed. */
type ToBody = (post: PublishPost) => ComposePostBody | undefined;

/**
 * Saves a post that was opened as it is given here. A colleague may have corrected it since the member began (`begun`, if
 * that was before a restart): their words would be gone, and nobody would know. So the member is asked first, and says
 * `isMeant`. The same look finds a change whose answer was lost: what was to be published at once is out by then, and must
 * not go again.
 */
export const createPostChange = (
  { composePostApi, publishPostApi }: Services,
  opened: PublishPost,
  begun = opened,
) => {
  let known = begun;
  /** Of which nobody knows whether they have arrived. */
  let unanswered: readonly Change[] = [];
  /** Others have changed nothing but what goes out now, too: the member has taken it over. */
  const hasTheirs = (body: ComposePostBody, now: PublishPost, toBody?: ToBody) => {
    const [before, after] = [toBody?.(known), toBody?.(now)];
    const isSamePlace = isAtSameStep(known, now) && known.channel?.id === now.channel?.id;
    return !!before && !!after && isSamePlace && isAlike(withNews(body, before, after), body);
  };
  const look$ = defer(() => publishPostApi.fetchItem(opened.id)).pipe(
    timeout(LONGEST_LOOK_MS),
    bringsRecord(opened.id),
  );

  const save = (body: ComposePostBody, sent: SentPost, before: PublishPost) => {
    const change = { sent, before };
    unanswered = [...unanswered, change];
    return composePostApi.update(opened.id, body).pipe(
      // It is saved, whatever the answer holds.
      changesRecord(opened.id, () => look$.pipe(catchError(() => of(opened)))),
      tap({
        error: (error: ApiError) => {
          if (isRefusal(error)) unanswered = unanswered.filter((other) => other !== change);
        },
      }),
      findIfLost(look$.pipe(filter((now) => hasArrived(change, now)))),
      catchError((error: ApiError) => {
        throw isNotFound(error) ? new NotEditableAnyMore() : error;
      }),
      tap((now) => {
        known = now;
      }),
    );
  };

  return (body: ComposePostBody, isMeant = false, toBody?: ToBody): Observable<PublishPost[]> =>
    look$.pipe(
      catchError((error) => {
        if (unanswered.length > 0) throw error;
        // Whoever cannot look can save all the same.
        return of(opened);
      }),
      switchMap((now) => {
        const sent = toSentPost(body, serviceNow().toISOString());
        const arrived = unanswered.find((change) => hasArrived(change, now));
        if (arrived) known = now;
        if (arrived && isSameSending(arrived.sent, sent)) return of(now);
        if (!isMeant && !isSameVersion(known, now) && !hasTheirs(body, now, toBody)) {
          // Nobody is asked for what cannot be done.
          throw now.permission?.canEdit === false ? new NotEditableAnyMore() : new ChangedByOthers();
        }
        return save(body, sent, now);
      }),
      map((post) => [post]),
    );
};
