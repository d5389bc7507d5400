import { dayjs } from './dayjs';
import { getWeekStartDayNumber } from './getWeekStartDayNumber';

describe('short relative times', () => {
  const hour = 3_600_000;
  it.each([
    [30_000, '30s'],
    [60_000, '1m'],
    [3 * hour, '3h'],
    [24 * hour, '1d'],
    [6 * 24 * hour, '6d'],
    [7 * 24 * hour, '1w'],
    [10 * 24 * hour, '1w'],
    [11 * 24 * hour, '2w'],
    [23 * 24 * hour, '3w'],
    [24 * 24 * hour, '1mo'],
    [60 * 24 * hour, '2mo'],
    [365 * 24 * hour, '1y'],
  ])('%d ms read %s, with and without suffix', (age, phrase) => {
    const date = dayjs().subtract(age, 'ms');
    expect(date.relativeTimeShort(true).fromNow()).toBe(phrase);
    expect(date.relativeTimeShort(true).fromNow(true)).toBe(phrase);
  });

  it('leave the long phrases of other values alone', () => {
    const date = dayjs().subtract(3, 'hour');
    date.relativeTimeShort(true).fromNow();
    expect(date.fromNow()).toBe('3 hours ago');
    expect(date.relativeTimeShort(false).fromNow()).toBe('3 hours ago');
    expect(date.locale('ja').relativeTimeShort(true).fromNow()).toBe('3時間前');
  });
});

it.each([
  ['en', ['March 5', 'Mar 2025', 'March 2025', '03/05/2025', '9:07 PM', 'March 5, 2025 9:07 PM']],
  ['ja', ['3月5日', '2025/03', '2025年3月', '2025/03/05', '21:07', '2025年3月5日 21:07']],
])('has the localized formats of %s', (locale, texts) => {
  const date = dayjs('2025-03-05T21:07').locale(locale);
  expect(['LL', 'l', 'll', 'L', 'LT', 'LLL'].map((token) => date.format(token))).toEqual(texts);
});

it('knows the first weekday of a setting, and Sunday without one', () => {
  expect(['MONDAY', 'SUNDAY', 'monday', null, undefined].map(getWeekStartDayNumber)).toEqual([1, 0, 0, 0, 0]);
});
