/** 0 is Sunday, 6 is Saturday. */
export type Day = number;

/** Half hours since midnight; 48 is the end of the day. */
type HalfHour = number;

/** Minutes of the week. */
type TimeInterval = { startMinute: number; endMinute: number };

type ScheduleRow = { day: Day[]; startTime: HalfHour; endTime: HalfHour };

const DAY_MINUTES = 1440;
const DAY_END = 48;

export const calcMins = (day: Day, time: HalfHour) => day * DAY_MINUTES + time * 30;

export const calcDayAndTime = (minute: number) => ({
  day: Math.floor(minute / DAY_MINUTES),
  time: Math.floor((minute % DAY_MINUTES) / 30),
});

export const getTime = (time: HalfHour) =>
  `${String(Math.floor(time / 2)).padStart(2, '0')}:${time % 2 === 0 ? '00' : '30'}`;

export const sortDays = (days: Day[] | Day) => [days].flat().sort((a, b) => a - b);

const isDaySet = (wanted: string) => (days: Day[] | Day) => sortDays(days).join('') === wanted;

export const isWeekend = isDaySet('06');
export const isWeekday = isDaySet('12345');
export const isEveryday = isDaySet('0123456');
export const canGroupDays = (days: Day[] | Day) => isWeekend(days) || isWeekday(days) || isEveryday(days);

type DayRow = { day: Day; startTime: HalfHour; endTime: HalfHour };

/** One part a day: an interval that runs past midnight must not lose its end. */
const splitAtMidnight = ({ startMinute, endMinute }: TimeInterval): DayRow[] => {
  const rows: DayRow[] = [];
  const start = calcDayAndTime(startMinute);
  const end = calcDayAndTime(endMinute);
  const lastDay = end.time === 0 ? end.day - 1 : end.day;
  for (let day = start.day; day <= lastDay; day++) {
    rows.push({
      day,
      startTime: day === start.day ? start.time : 0,
      endTime: day === end.day ? end.time : DAY_END,
    });
  }
  return rows;
};

export const getTimeIntervals = (intervals: readonly TimeInterval[]): ScheduleRow[] => {
  const groups = new Map<string, DayRow[]>();
  for (const row of intervals.flatMap(splitAtMidnight)) {
    const key = `${row.startTime}-${row.endTime}`;
    groups.set(key, [...(groups.get(key) ?? []), row]);
  }
  return [...groups.values()].flatMap((rows) => {
    const { startTime, endTime } = rows[0];
    const days = [...new Set(rows.map(({ day }) => day))];
    return (canGroupDays(days) ? [days] : days.map((day) => [day])).map((day) => ({
      day,
      startTime,
      endTime,
    }));
  });
};

export const sanitizeTimeIntervals = (rows: readonly ScheduleRow[]): TimeInterval[] => {
  const intervals = new Map<string, TimeInterval>();
  for (const { day: days, startTime, endTime } of rows) {
    for (const day of days) {
      const interval = { startMinute: calcMins(day, startTime), endMinute: calcMins(day, endTime) };
      const key = `${interval.startMinute}-${interval.endMinute}`;
      if (!intervals.has(key)) intervals.set(key, interval);
    }
  }
  return [...intervals.values()];
};

export const startTimeValidator = (startTime: number, endTime: number) => startTime < endTime;

export const timeIntervalsValidator = (intervals?: readonly TimeInterval[] | null) =>
  (intervals ?? []).every(({ startMinute, endMinute }) => startTimeValidator(startMinute, endMinute))
    ? undefined
    : { startTimeMatchError: true };
