import { createActionFactory, createActionName } from '@/store/core/actions';

export const appSettingsActions = {
  updateTheme: createActionFactory(createActionName('@appSettings/updateTheme'))<string>(),
  updateLanguage: createActionFactory(createActionName('@appSettings/updateLanguage'))<string>(),
  updateDateFormat: createActionFactory(createActionName('@appSettings/updateDateFormat'))<string>(),
  updateTimeFormat: createActionFactory(createActionName('@appSettings/updateTimeFormat'))<number>(),
  updateNumberFormat: createActionFactory(createActionName('@appSettings/updateNumberFormat'))<string>(),
  updateStartOfWeekDay: createActionFactory(createActionName('@appSettings/updateStartOfWeekDay'))<string>(),
  updateTimezone: createActionFactory(createActionName('@appSettings/updateTimezone'))<string>(),
  resetEnv: createActionFactory(createActionName('@appSettings/resetEnv'))(),
};
