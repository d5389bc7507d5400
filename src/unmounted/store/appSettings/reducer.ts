import { CommonConstants } from '@/shared/constants/CommonConstants';
import type { UserSettings } from '@/shared/records/user';
import { guessTimezone } from '@/shared/utils/dateTexts';
import { createReducer } from '@/store/core/reducers';
import { userActions } from '@/store/workspace/user/actions';
import { appSettingsActions } from './actions';

export type AppSettingsState = UserSettings;

export const initialAppSettingsState: AppSettingsState = {
  theme: CommonConstants.THEME_DEFAULT,
  language: CommonConstants.LANGUAGE_DEFAULT,
  dateFormat: CommonConstants.DATE_FORMAT_DEFAULT,
  timeFormat: CommonConstants.TIME_FORMAT_DEFAULT,
  numberFormat: CommonConstants.NUMBER_FORMAT_DEFAULT,
  startOfWeekDay: CommonConstants.WEEK_START_DAYS[CommonConstants.WEEK_START_DEFAULT],
  timezone: guessTimezone(),
};

/** What a member has not set is absent, so that the defaults show. */
const toSettings = (_state: AppSettingsState, { payload }: { payload: UserSettings }): AppSettingsState => {
  const { language, dateFormat, timeFormat, numberFormat, startOfWeekDay, theme, timezone } = payload;
  return { language, dateFormat, timeFormat, numberFormat, startOfWeekDay, theme, timezone };
};

const { load, refresh, updateSettings } = userActions;

export const createAppSettingsReducer = (initialState: AppSettingsState) =>
  createReducer(initialState)
    .handleAction(appSettingsActions.updateTheme, (state, { payload: theme }) => ({ ...state, theme }))
    .handleAction(appSettingsActions.updateLanguage, (state, { payload: language }) => ({
      ...state,
      language,
    }))
    .handleAction(appSettingsActions.updateDateFormat, (state, { payload: dateFormat }) => ({
      ...state,
      dateFormat,
    }))
    .handleAction(appSettingsActions.updateTimeFormat, (state, { payload: timeFormat }) => ({
      ...state,
      timeFormat,
    }))
    .handleAction(appSettingsActions.updateNumberFormat, (state, { payload: numberFormat }) => ({
      ...state,
      numberFormat,
    }))
    .handleAction(appSettingsActions.updateStartOfWeekDay, (state, { payload: startOfWeekDay }) => ({
      ...state,
      startOfWeekDay,
    }))
    .handleAction(appSettingsActions.updateTimezone, (state, { payload: timezone }) => ({
      ...state,
      timezone,
    }))
    .handleAction([load.success, refresh.success, updateSettings.success], toSettings);
