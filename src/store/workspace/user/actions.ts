import type { LoginRequest, LoginResponse, ProfileStatus, TfaVerifyRequest } from '@/api/userServices';
import type { User, UserSettings } from '@/shared/records/user';
import { createActionFactory, requestActions } from '@/store/core/actions';
import { sessionEndActions } from '@/store/core/contextActions';

export const userActions = {
  ...requestActions('@user/login')<LoginRequest, LoginResponse>(),
  ...requestActions('@user/tfaVerify')<TfaVerifyRequest, void>(),
  ...requestActions('@user/load')<void, User>(),
  ...requestActions('@user/refresh')<void, User>(),
  refreshCancel: createActionFactory('@user/refreshCancel')(),
  ...requestActions('@user/updateSettings')<UserSettings, UserSettings>(),
  ...requestActions('@user/updateStatus')<ProfileStatus, Partial<User>>(),

  ...sessionEndActions,

  stateLoading: createActionFactory('@user/loading')<boolean>(),
  stateLoaded: createActionFactory('@user/loaded')<boolean>(),
};
