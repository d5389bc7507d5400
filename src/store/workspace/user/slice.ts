import { map } from 'rxjs';
import { UserApiService, UserLoginApiService } from '@/api/userServices';
import { isActionOf, type StoreAction } from '@/store/core/actions';
import { bindEpic, service } from '@/store/core/bindEpic';
import type { EpicBindings } from '@/store/core/epicMiddleware';
import { isOfType } from '@/store/core/operators';
import { userActions } from './actions';
import { userEpics } from './epics';
import { claimLocalData } from './localDataOwner';
import { createUserReducer, initialUserState, type UserState } from './reducer';
import { UserSelectors } from './selectors';

declare module '@/store/core/rootState' {
  interface RootState {
    user: UserState;
  }
}

export const userReducer = createUserReducer(initialUserState);

export const userSelectors = new UserSelectors((state) => state.user);

const { load, refresh, refreshCancel } = userActions;

/** The member whose record is about to reach the store. */
const arrivingUserId = (action: StoreAction) =>
  isActionOf([load.success, refresh.success], action) ? action.payload.id : undefined;

const api = service(UserLoginApiService);

export const userEpicBindings = {
  login: bindEpic(userEpics.login, api),
  tfaVerify: bindEpic(userEpics.tfaVerify, api),
  load: (action$, state$, { ApiContainer, logger }) =>
    userEpics
      .load(action$, state$.pipe(map(userSelectors.state)), ApiContainer.get(UserApiService))
      .pipe(claimLocalData(arrivingUserId, logger)),
  refresh: (action$, _state$, { ApiContainer, logger }) =>
    userEpics
      .refresh(action$, ApiContainer.get(UserApiService))
      .pipe(claimLocalData(arrivingUserId, logger, action$.pipe(isOfType([load, refreshCancel])))),
} satisfies EpicBindings;
