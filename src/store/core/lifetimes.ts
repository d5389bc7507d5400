import { defer, distinctUntilChanged, filter, map, merge, type Observable, skip, withLatestFrom } from 'rxjs';
import { hasIdSecond } from '@/shared/utils/isId';
import type { ActionCreator, ActionOf, EntityId, StoreAction } from './actions';
import { organizationEntityActions, spaceEndActions, workspaceEndActions } from './contextActions';
import { type Action$, isOfType } from './operators';

// When the records of a slice are due, and when they end.

/** Emits as soon as the member chooses a space, also the same one again, or the workspace ends. */
export const whenSpaceEnds = (action$: Action$): Observable<unknown> =>
  action$.pipe(isOfType(spaceEndActions));

/**
 * Emits as soon as another organization becomes the current one, or the workspace ends. The first one ends
 * nothing: what was asked for before it is known belongs to it. Where the stream cannot tell which one is current, any
 * choice counts as another one.
 */
export const whenOrganizationEnds = (action$: Action$): Observable<unknown> =>
  defer(() => {
    const { organizationId } = action$;
    const atStart = organizationId?.();
    const isAnother = ({ payload }: StoreAction<{ id?: EntityId }>) =>
      !organizationId || (atStart !== undefined && payload.id !== atStart);
    return merge(
      action$.pipe(isOfType(organizationEntityActions.setCurrentItemId), filter(isAnother)),
      action$.pipe(isOfType(workspaceEndActions)),
    );
  });

/** The same for a request that names its organization; `removeAll` is the slice's own. */
export const whenContextEnds = (
  action$: Action$,
  organizationId: EntityId | undefined,
  removeAll: ActionCreator,
): Observable<unknown> =>
  merge(
    action$.pipe(
      isOfType(organizationEntityActions.setCurrentItemId),
      filter(({ payload }) => payload.id !== organizationId),
    ),
    action$.pipe(isOfType([...workspaceEndActions, removeAll])),
  );

/** Emits each time that the slice has dropped what it held. */
export const whenSliceResets = (state$: Observable<{ revision?: number }>): Observable<unknown> =>
  state$.pipe(
    map(({ revision = 0 }) => revision),
    distinctUntilChanged(),
    skip(1),
  );

/**
 * Emits as soon as the slice no longer waits for the answer to an action; at once when it never did, as a
 * reducer may refuse a start, and then nothing is sent.
 */
export const whenNotAwaited =
  <S, A extends StoreAction>(state$: Observable<S>, isAwaited: (state: S, action: A) => boolean) =>
  (action: A): Observable<unknown> =>
    state$.pipe(filter((state) => !isAwaited(state, action)));

/** Each of these actions with the id that is current when it comes; those that find no id are dropped. */
export const withCurrentId = <C extends ActionCreator>(
  action$: Action$,
  creators: C | readonly C[],
  id$: Observable<EntityId | undefined>,
): Observable<[ActionOf<C>, EntityId]> =>
  action$.pipe(isOfType(creators), withLatestFrom(id$), filter(hasIdSecond));

/** When records of the current organization are due: at its choice, and whenever a slice's own action asks. */
export const whenOrganizationIsCurrent = <C extends ActionCreator>(
  action$: Action$,
  creator: C,
  organizationId$: Observable<EntityId | undefined>,
) => withCurrentId(action$, [creator, organizationEntityActions.setCurrentItemId], organizationId$);
