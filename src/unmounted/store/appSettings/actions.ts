import { createActionFactory } from '@/store/core/actions';

export const appSettingsActions = {
  updateTheme: createActionFactory('@appSettings/updateTheme')<string>(),
  updateLanguage: createActionFactory('@appSettings/updateLanguage')<string>(),
  updateDateFormat: createActionFactory('@appSettings/updateDateFormat')<string>(),
  updateTimeFormat: createActionFactory('@appSettings/updateTimeFormat')<number>(),
  updateNumberFormat: createActionFactory('@appSettings/updateNumberFormat')<string>(),
  updateStartOfWeekDay: createActionFactory('@appSettings/updateStartOfWeekDay')<string>(),
  updateTimezone: createActionFactory('@appSettings/updateTimezone')<string>(),
  resetEnv: createActionFactory('@appSettings/resetEnv')(),
};
