import { filter, type Observable, withLatestFrom } from 'rxjs';
import { hasIdSecond } from '@/shared/utils/isId';
import type { ActionCreator } from '@/store/core/actions';
import { type Action$, isOfType } from '@/store/core/operators';
import { organizationsActions } from './actions';

/** When records of the current organization are due: at its choice, and whenever a slice's own action asks. */
export const whenOrganizationIsCurrent = (
  action$: Action$,
  request: ActionCreator,
  organizationId$: Observable<string | undefined>,
) =>
  action$.pipe(
    isOfType([request, organizationsActions.setCurrentItemId]),
    withLatestFrom(organizationId$),
    filter(hasIdSecond),
  );
