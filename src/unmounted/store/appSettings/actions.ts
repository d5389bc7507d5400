import type { UserSettings } from '@/shared/records/user';
import { createActionFactory } from '@/store/core/actions';

export const appSettingsActions = {
  updateTheme: createActionFactory('@appSettings/updateTheme')<UserSettings['theme']>(),
  updateLanguage: createActionFactory('@appSettings/updateLanguage')<UserSettings['language']>(),
  updateDateFormat: createActionFactory('@appSettings/updateDateFormat')<UserSettings['dateFormat']>(),
  updateTimeFormat: createActionFactory('@appSettings/updateTimeFormat')<UserSettings['timeFormat']>(),
  updateNumberFormat: createActionFactory('@appSettings/updateNumberFormat')<UserSettings['numberFormat']>(),
  updateStartOfWeekDay: createActionFactory('@appSettings/updateStartOfWeekDay')<
    UserSettings['startOfWeekDay']
  >(),
  updateTimezone: createActionFactory('@appSettings/updateTimezone')<UserSettings['timezone']>(),
  resetEnv: createActionFactory('@appSettings/resetEnv')(),
};

export default appSettingsActions;
