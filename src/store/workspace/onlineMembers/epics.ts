import { ignoreElements, type Observable } from 'rxjs';
import type { SpaceMemberApiService } from '@/api/spaceServices';
import { type Action$, isOfType } from '@/store/core/operators';
import { onlineMembersActions } from './actions';

export const onlineMembersEpics = {
  /** Presence arrives with the space's realtime channel: there is nothing to ask for. */
  fetchUserInfo: (action$: Action$, _memberApi: SpaceMemberApiService): Observable<never> =>
    action$.pipe(isOfType(onlineMembersActions.fetchUserInfo), ignoreElements()),
};
