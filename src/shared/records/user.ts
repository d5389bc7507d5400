import type { PageIcon } from './pageIcon';

/** The display settings of a member. */
export type UserSettings = {
  theme?: 'auto' | 'light' | 'dark';
  language?: string;
  dateFormat?: string;
  /** 12 or 24. */
  timeFormat?: number;
  numberFormat?: string;
  startOfWeekDay?: 'SUNDAY' | 'MONDAY';
  timezone?: string;
};

/** A user of the service. Further fields are kept as the server sends them. */
export type User = UserSettings & {
  id: string;
  name?: string;
  email?: string;
  picture?: string;
  icon?: PageIcon;
  defaultPlannerView?: 'list' | 'week' | 'month';
  browserAudioAlerts?: boolean;
  statusAway?: boolean;
  statusEmoji?: string;
  statusText?: string;
  statusExpireAt?: string | null;
};
