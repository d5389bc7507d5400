import {
  catchError,
  defaultIfEmpty,
  forkJoin,
  map,
  merge,
  mergeMap,
  type Observable,
  of,
  switchMap,
  timer,
} from 'rxjs';
import { type ApiError, isNotFound } from '@/api/http/ApiError';
import type { MediaApiService } from '@/api/mediaServices';
import type { Logger } from '@/core/logger/logger';
import type { MediaEntity } from '@/shared/records/media';
import { retryLater } from '@/store/core/rereads';

const NEXT_TRY_MS = 5_000;

export interface MediaRead {
  id: string;
  media?: MediaEntity;
  /** The service has it no longer. */
  isGone?: boolean;
}

/** What the first answers tell, together; then, one by one, the media that could not be read at first. */
export const readMedias = (
  mediaApi: Pick<MediaApiService, 'getById'>,
  ids: readonly string[],
  logger: Logger,
): Observable<MediaRead[]> => {
  const toRead = (id: string, media$: Observable<MediaEntity>) =>
    media$.pipe(
      map((media): MediaRead => ({ id, media })),
      catchError((error: ApiError) => {
        logger.error('Failed to fetch media during hydration', id, error);
        return of<MediaRead>({ id, isGone: isNotFound(error) });
      }),
    );
  const readLater = ({ id }: MediaRead) => {
    const media$ = timer(NEXT_TRY_MS).pipe(switchMap(() => mediaApi.getById(id)));
    return toRead(id, media$.pipe(retryLater())).pipe(map((read) => [read]));
  };
  return forkJoin(ids.map((id) => toRead(id, mediaApi.getById(id)))).pipe(
    defaultIfEmpty([]),
    mergeMap((reads) => {
      const isRefused = ({ media, isGone }: MediaRead) => !media && !isGone;
      return merge(of(reads), ...reads.filter(isRefused).map(readLater));
    }),
  );
};
