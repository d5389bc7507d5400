import { getTime, getTimeIntervals, sanitizeTimeIntervals, timeIntervalsValidator } from './weeklyIntervals';

const nine = 18;
const onDays = (...days: number[]) =>
  days.map((day) => ({ startMinute: day * 1440 + 540, endMinute: day * 1440 + 1020 }));
const row = (day: number[], startTime: number, endTime: number) => ({ day, startTime, endTime });

it.each([
  ['until midnight', [{ startMinute: 1980, endMinute: 2880 }], [row([1], nine, 48)]],
  [
    'past midnight: one row a day',
    [{ startMinute: 2760, endMinute: 3000 }],
    [row([1], 44, 48), row([2], 0, 4)],
  ],
  ['a whole week', [{ startMinute: 0, endMinute: 10080 }], [row([0, 1, 2, 3, 4, 5, 6], 0, 48)]],
  ['weekdays stand together', onDays(1, 2, 3, 4, 5), [row([1, 2, 3, 4, 5], nine, 34)]],
  ['the weekend too', onDays(6, 0), [row([6, 0], nine, 34)]],
  ['other sets stand apart', onDays(0, 1), [row([0], nine, 34), row([1], nine, 34)]],
])('shows an interval %s', (_why, intervals, rows) => {
  expect(getTimeIntervals(intervals)).toEqual(rows);
});

it('stores what the rows show, once', () => {
  const monday = row([1], 44, 48);
  expect(sanitizeTimeIntervals([monday, row([1, 2], 44, 48)])).toEqual([
    { startMinute: 2760, endMinute: 2880 },
    { startMinute: 4200, endMinute: 4320 },
  ]);
});

it('refuses an interval that ends where it starts', () => {
  expect(timeIntervalsValidator([{ startMinute: 60, endMinute: 60 }])).toEqual({ startTimeMatchError: true });
  expect(timeIntervalsValidator([])).toBeUndefined();
  expect([0, 19, 48].map(getTime)).toEqual(['00:00', '09:30', '24:00']);
});
