import type { ApiError } from '@/api/http/ApiError';
import type { LoginRequest, LoginResponse, ProfileStatus, TfaVerifyRequest } from '@/api/userServices';
import type { User, UserSettings } from '@/shared/records/user';
import { createActionFactory, createApiActionNames, type StoreAction } from '@/store/core/actions';
import { sessionEndActions } from '@/store/core/contextActions';

const loginNames = createApiActionNames('@user/login');
const tfaVerifyNames = createApiActionNames('@user/tfaVerify');
const loadNames = createApiActionNames('@user/load');
const refreshNames = createApiActionNames('@user/refresh');
const updateSettingsNames = createApiActionNames('@user/updateSettings');
const updateStatusNames = createApiActionNames('@user/updateStatus');

export const userActions = {
  login: createActionFactory(loginNames.init)<LoginRequest>(),
  loginSuccess: createActionFactory(loginNames.success)<LoginResponse, StoreAction<LoginRequest>>(),
  loginFail: createActionFactory(loginNames.fail)<ApiError, StoreAction<LoginRequest>>(),

  tfaVerify: createActionFactory(tfaVerifyNames.init)<TfaVerifyRequest>(),
  tfaVerifySuccess: createActionFactory(tfaVerifyNames.success)<void, StoreAction<TfaVerifyRequest>>(),
  tfaVerifyFail: createActionFactory(tfaVerifyNames.fail)<ApiError, StoreAction<TfaVerifyRequest>>(),

  load: createActionFactory(loadNames.init)(),
  loadSuccess: createActionFactory(loadNames.success)<User, StoreAction<void>>(),
  loadFail: createActionFactory(loadNames.fail)<ApiError, StoreAction<void>>(),

  refresh: createActionFactory(refreshNames.init)(),
  refreshSuccess: createActionFactory(refreshNames.success)<User, StoreAction<void>>(),
  refreshFail: createActionFactory(refreshNames.fail)<ApiError, StoreAction<void>>(),
  refreshCancel: createActionFactory('@user/refreshCancel')(),

  updateSettings: createActionFactory(updateSettingsNames.init)<UserSettings>(),
  updateSettingsSuccess: createActionFactory(updateSettingsNames.success)<
    UserSettings,
    StoreAction<UserSettings>
  >(),
  updateSettingsFail: createActionFactory(updateSettingsNames.fail)<ApiError, StoreAction<UserSettings>>(),

  updateStatus: createActionFactory(updateStatusNames.init)<ProfileStatus>(),
  updateStatusSuccess: createActionFactory(updateStatusNames.success)<
    Partial<User>,
    StoreAction<ProfileStatus>
  >(),
  updateStatusFail: createActionFactory(updateStatusNames.fail)<ApiError, StoreAction<ProfileStatus>>(),

  ...sessionEndActions,

  stateLoading: createActionFactory('@user/loading')<boolean>(),
  stateLoaded: createActionFactory('@user/loaded')<boolean>(),
};
