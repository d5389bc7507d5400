import { type Observable, of, withLatestFrom } from 'rxjs';
import { isId } from '@/shared/utils/isId';
import type { ActionCreator, ActionOf, EntityId, StoreAction } from '@/store/core/actions';
import { type Action$, isOfType } from '@/store/core/operators';

// Hosts hear of each wish for what the current space has, also of one that comes before any space is known.

/** Each of these actions with the id that is current when it comes, or with none. */
export const withLatestId = <C extends ActionCreator>(
  action$: Action$,
  creator: C,
  id$: Observable<EntityId | undefined>,
) => action$.pipe(isOfType(creator), withLatestFrom(id$)) as Observable<[ActionOf<C>, EntityId]>;

/** The end of a read that is called with an id: where that is missing, it comes before anything is asked. */
export const orWithoutId =
  (end$: Observable<unknown>) =>
  ({ payload: id }: StoreAction): Observable<unknown> =>
    isId(id) ? end$ : of(undefined);
