import { CommonConstants } from '@/shared/constants/CommonConstants';
import { getWeekStartDayNumber } from '@/shared/utils/getWeekStartDayNumber';
import { BaseSelectors } from '@/store/core/selectors';
import type { UserState } from './reducer';

const {
  DATE_FORMAT_DEFAULT,
  LANGUAGE_DEFAULT,
  NUMBER_FORMAT_DEFAULT,
  PLANNER_VIEW_DEFAULT,
  TIME_FORMAT_DEFAULT,
} = CommonConstants;

/** The signed-in member, with the defaults for what they never set. */
export class UserSelectors extends BaseSelectors<UserState> {
  user = this.cs([this.state], (own) => own?.user);
  stateLoading = this.cs([this.state], (own) => own?.loading ?? false);
  stateLoaded = this.cs([this.state], (own) => own?.loaded ?? false);
  isSignedIn = this.cs([this.user], (user) => !!user);

  id = this.cs([this.user], (user) => user?.id);
  URN = this.id;
  picture = this.cs([this.user], (user) => user?.picture);
  name = this.cs([this.user], (user) => user?.name);
  email = this.cs([this.user], (user) => user?.email);
  timezone = this.cs([this.user], (user) => user?.timezone);
  browserAudioAlerts = this.cs([this.user], (user) => user?.browserAudioAlerts);

  numberFormat = this.cs([this.user], (user) => user?.numberFormat || NUMBER_FORMAT_DEFAULT);
  language = this.cs([this.user], (user) => user?.language ?? LANGUAGE_DEFAULT);
  defaultPlannerView = this.cs([this.user], (user) => user?.defaultPlannerView ?? PLANNER_VIEW_DEFAULT);
  /** The day on which their calendars begin: 0 for Sunday, 1 for Monday. */
  startOfWeek = this.cs([this.user], (user) => getWeekStartDayNumber(user?.startOfWeekDay));
  // From the two fields: each refresh brings a new user record, and dates would be written anew.
  selectUserDateTimeFormat = this.cs(
    [(root) => this.user(root)?.dateFormat, (root) => this.user(root)?.timeFormat],
    (dateFormat, timeFormat) => ({
      dateFormat: dateFormat || DATE_FORMAT_DEFAULT,
      timeFormat: timeFormat || TIME_FORMAT_DEFAULT,
    }),
  );
}
