import type {
  DateFormat,
  Language,
  NumberFormat,
  PlannerViewType,
  TimeFormat,
  UserTheme,
  WeekStartDay,
} from '@/shared/constants/CommonConstants';
import type { PageIcon } from './pageIcon';

/** The display settings of a member. */
export type UserSettings = {
  theme?: UserTheme;
  language?: Language;
  dateFormat?: DateFormat;
  timeFormat?: TimeFormat;
  numberFormat?: NumberFormat;
  startOfWeekDay?: WeekStartDay;
  timezone?: string;
};

/** A user of the service. Further fields are kept as the server sends them. */
export type User = UserSettings & {
  id: string;
  name?: string;
  email?: string;
  picture?: string;
  icon?: PageIcon;
  defaultPlannerView?: PlannerViewType;
  browserAudioAlerts?: boolean;
  statusAway?: boolean;
  statusEmoji?: string;
  statusText?: string;
  statusExpireAt?: string | null;
};
