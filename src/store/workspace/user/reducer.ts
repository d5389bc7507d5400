import type { User } from '@/shared/records/user';
import { createReducer } from '@/store/core/reducers';
import { userActions } from './actions';

export interface UserState {
  user?: User;
  /** True after a successful load or refresh. */
  loaded: boolean;
  /** Stays false: a running load is told by "@user/loading" actions. */
  loading: boolean;
}

export const initialUserState: UserState = { user: undefined, loaded: false, loading: false };

const { load, refresh, updateSettings } = userActions;

export const createUserReducer = (initialState: UserState) =>
  createReducer(initialState)
    .handleAction(load, () => ({ user: undefined, loaded: false, loading: false }))
    .handleAction([load.success, refresh.success], (_state, { payload }) => ({
      user: payload,
      loaded: true,
      loading: false,
    }))
    .handleAction(load.fail, (state) => ({ ...state, loaded: false, loading: false }))
    .handleAction(updateSettings.success, (state, { payload }) =>
      state.user ? { ...state, user: { ...state.user, ...payload } } : state,
    );
