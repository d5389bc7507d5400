import { type Observable, switchMap, take, tap } from 'rxjs';
import { ApiError } from '@/api/http/ApiError';
import type { EntityId } from '@/store/core/actions';

interface Owned {
  organizationId?: EntityId;
}

/** Fails when the answer is not of the organization that the slice held as it asked, or not the record meant. */
export const expectContext = <T extends Owned>(
  state$: Observable<Owned>,
  answer$: Observable<T>,
  message: string,
  isMeant: (record: T) => boolean,
): Observable<T> =>
  state$.pipe(
    take(1),
    switchMap(({ organizationId }) =>
      answer$.pipe(
        tap((record) => {
          const isOwn = record && (!organizationId || record.organizationId === organizationId);
          if (!isOwn || !isMeant(record)) throw new ApiError(new Error(message));
        }),
      ),
    ),
  );
