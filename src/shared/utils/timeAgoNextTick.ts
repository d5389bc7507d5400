import { type ConfigType, dayjs } from './dayjs';
import { serviceNow } from './serviceClock';

const MINUTE = 60;
const HOUR = 3600;
const DAY = 86400;
const WEEK = 604800;

const UNIT_SECONDS = {
  s: 1,
  second: 1,
  m: MINUTE,
  min: MINUTE,
  h: HOUR,
  hour: HOUR,
  d: DAY,
  day: DAY,
  w: WEEK,
  week: WEEK,
} as const;

type TimeAgoTickUnit = keyof typeof UNIT_SECONDS;
export type TimeAgoTickConfig = { minPeriod?: TimeAgoTickUnit; maxPeriod?: TimeAgoTickUnit };

export const TIME_AGO_NEXT_TICK_UNITS = Object.keys(UNIT_SECONDS) as readonly TimeAgoTickUnit[];
export const TIME_AGO_NEXT_TICK_CONFIG_DEFAULTS = { minPeriod: 's', maxPeriod: 'w' } as const;

const nextChange = (age: number) => {
  if (age < MINUTE) return MINUTE - age;
  if (age < HOUR) return MINUTE;
  if (age < DAY) return HOUR;
  return age < WEEK ? DAY : WEEK;
};

/** Milliseconds until a label such as "3m" has to be written anew. */
export const timeAgoNextTick = (
  date: ConfigType,
  { minPeriod = 's', maxPeriod = 'w' }: TimeAgoTickConfig = TIME_AGO_NEXT_TICK_CONFIG_DEFAULTS,
): number => {
  const age = Math.round(Math.abs(serviceNow().getTime() - dayjs(date).valueOf()) / 1000);
  const seconds = Math.max(nextChange(age), UNIT_SECONDS[minPeriod]);
  return Math.min(seconds, UNIT_SECONDS[maxPeriod]) * 1000;
};
