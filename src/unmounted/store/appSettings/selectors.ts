import { CommonConstants } from '@/shared/constants/CommonConstants';
import type { UserSettings } from '@/shared/records/user';
import { getWeekStartDayNumber } from '@/shared/utils/getWeekStartDayNumber';
import { BaseSelectors, type RootSelector } from '@/store/core/selectors';
import type { AppSettingsState } from './reducer';

const { DATE_FORMAT_DEFAULT, NUMBER_FORMAT_DEFAULT, THEME_DEFAULT, TIME_FORMAT_DEFAULT } = CommonConstants;

export class AppSettingsSelectors extends BaseSelectors<AppSettingsState> {
  readonly theme = this.cs([this.state], ({ theme }) => theme ?? THEME_DEFAULT);
  /** Only when it is chosen: what the device shows is not asked for. */
  readonly isDark = this.cs([this.theme], (theme) => theme === 'dark');
  readonly language: RootSelector<UserSettings['language']> = this.cs(
    [this.state],
    ({ language }) => language,
  );
  readonly userDateTimeFormat = this.cs(
    [(root) => this.state(root).dateFormat, (root) => this.state(root).timeFormat],
    (dateFormat, timeFormat) => ({
      dateFormat: dateFormat || DATE_FORMAT_DEFAULT,
      timeFormat: timeFormat || TIME_FORMAT_DEFAULT,
    }),
  );
  readonly numberFormat = this.cs([this.state], ({ numberFormat }) => numberFormat || NUMBER_FORMAT_DEFAULT);
  readonly startOfWeek = this.cs([this.state], ({ startOfWeekDay }) => getWeekStartDayNumber(startOfWeekDay));
  readonly timezone: RootSelector<string | undefined> = this.cs([this.state], ({ timezone }) => timezone);
}
