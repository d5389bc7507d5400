import { map, merge, mergeMap, type Observable, withLatestFrom } from 'rxjs';
import { ApiError } from '@/api/http/ApiError';
import type { EntityId, RequestCreator, StoreAction } from './actions';
import { whenNotAwaited } from './lifetimes';
import type { Action$ } from './operators';
import { type OwnedDirectory, ownedDirectory } from './ownedDirectory';
import { type AnswerOf, readEach } from './requests';

/** A change here cut the first read of an organization's list short: the read is to start again. */
export type DirectoryRestart = { action: StoreAction; organizationId: EntityId };

export type RestartableDirectory = OwnedDirectory & { collectionRestart?: DirectoryRestart };

interface ListWish {
  refetch?: boolean;
  /** The cut that this read is to make good. */
  restart?: DirectoryRestart;
}

/** Starts the read of the list, unless it is another organization's, there already, or no longer wanted. */
export const startDirectory = <S extends RestartableDirectory & { loaded?: boolean }>(
  state: S,
  action: StoreAction<EntityId>,
  { refetch, restart }: ListWish,
): S => {
  const isOutdated = restart && restart !== state.collectionRestart;
  const isOfAnother = state.organizationId !== undefined && state.organizationId !== action.payload;
  if (isOutdated || isOfAnother || state.loading || (state.loaded && !refetch)) return state;
  return { ...ownedDirectory.start(state, action), collectionRestart: undefined };
};

/** Notes that a change has cut a read short, where `isCutShort` says so: else the list would stay as it was. */
export const withRestart =
  <S extends RestartableDirectory>(
    reduce: (state: S | undefined, action: StoreAction) => S,
    isCutShort: (before: S, after: S, action: StoreAction) => boolean,
  ) =>
  (state: S | undefined, action: StoreAction): S => {
    const next = reduce(state, action);
    const { organizationId, collectionRequest } = next;
    const hasEnded = state?.collectionRequest && !collectionRequest;
    if (!hasEnded || !organizationId || organizationId !== state.organizationId) return next;
    return isCutShort(state, next, action)
      ? { ...next, collectionRestart: { action, organizationId } }
      : next;
  };

interface ListRead<List extends RequestCreator> {
  list: (organizationId: EntityId) => Observable<AnswerOf<List>>;
  /** The start action of a read that was cut short. */
  restart: (restart: DirectoryRestart) => StoreAction;
  /** What the failure says when the answer holds a record of another organization. */
  mismatch: string;
}

/** The epic of such a list, which also starts again what was cut short. */
export const readDirectory = <List extends RequestCreator>(
  action$: Action$,
  state$: Observable<RestartableDirectory>,
  fetchItems: List,
  { list, restart, mismatch }: ListRead<List>,
): Observable<StoreAction> => {
  const restart$ = action$.pipe(
    withLatestFrom(state$),
    mergeMap(([action, { collectionRestart }]) =>
      collectionRestart?.action === action ? [restart(collectionRestart)] : [],
    ),
  );
  const readOwn = ({ payload: organizationId }: StoreAction<EntityId>) =>
    list(organizationId).pipe(
      map((records) => {
        const isForeign = (records as OwnedDirectory[]).some((one) => one.organizationId !== organizationId);
        if (isForeign) throw new ApiError(new Error(mismatch));
        return records;
      }),
    );
  return merge(
    restart$,
    readEach<List>(action$, fetchItems, readOwn, { until: whenNotAwaited(state$, ownedDirectory.isAwaited) }),
  );
};
