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

const { load, loadFail, loadSuccess, refreshSuccess, updateSettingsSuccess } = userActions;

export const createUserReducer = (initialState: UserState) =>
  createReducer(initialState)
    .handleAction(load, () => ({ user: undefined, loaded: false, loading: false }))
    .handleAction([loadSuccess, refreshSuccess], (_state, { payload }) => ({
      user: payload,
      loaded: true,
      loading: false,
    }))
    .handleAction(loadFail, (state) => ({ ...state, loaded: false, loading: false }))
    .handleAction(updateSettingsSuccess, (state, { payload }) =>
      state.user ? { ...state, user: { ...state.user, ...payload } } : state,
    );
