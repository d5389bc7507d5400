/** @jest-environment ./scripts/machineZoneEnvironment.js */

import { dateFormatted } from '@/shared/utils/dateTexts';
import { dayjs } from '@/shared/utils/dayjs';
import {
  dateRangeToTimezoneUnixRange,
  dateRangeToTimezoneUnixRangeWithTime,
  isDateRange,
  timezoneAdjustedDateRange,
} from './dateRanges';
import { parseDateString, sanitizeLocaleTime } from './dateTexts';

declare const setMachineZone: (zone: string) => void;

const iso = ({ startDate, endDate }: { startDate: number; endDate: number }) =>
  [startDate, endDate].map((seconds) => new Date(seconds * 1000).toISOString().slice(0, 19));

const unix = (text: string) => Date.parse(text) / 1000;

describe.each(['America/New_York', 'Asia/Tokyo'])('on a machine in %s', (machineZone) => {
  beforeAll(() => setMachineZone(machineZone));

  it.each([
    ['Asia/Tokyo', '2025-03-05', ['2025-03-04T15:00:00', '2025-03-05T14:59:59']],
    ['America/New_York', '2025-03-09', ['2025-03-09T05:00:00', '2025-03-10T03:59:59']],
    ['America/New_York', '2025-11-02', ['2025-11-02T04:00:00', '2025-11-03T04:59:59']],
    ['Europe/Berlin', '2025-03-30', ['2025-03-29T23:00:00', '2025-03-30T21:59:59']],
    ['Europe/Berlin', '2025-10-26', ['2025-10-25T22:00:00', '2025-10-26T22:59:59']],
  ])('bounds a day of %s: %s', (zone, day, bounds) => {
    // Late in the evening of the device, which in the zone may be another day.
    const range = { start: new Date(`${day}T09:00:00`), end: dayjs(`${day}T23:30:00`) };
    expect(iso(dateRangeToTimezoneUnixRange(range, zone))).toEqual(bounds);
  });

  it('takes days and times as the zone or the device sees them', () => {
    const range = { start: '2025-03-05T20:00:00Z', end: '2025-03-06T20:00:00Z' };
    expect(iso(dateRangeToTimezoneUnixRangeWithTime(range, 'Asia/Tokyo'))).toEqual([
      '2025-03-05T15:00:00',
      '2025-03-07T14:59:59',
    ]);
    const local = { start: new Date(2025, 2, 5, 8, 30), end: new Date(2025, 2, 5, 17, 0) };
    expect(iso(dateRangeToTimezoneUnixRangeWithTime(local, 'Europe/Berlin', true))).toEqual([
      '2025-03-05T07:30:00',
      '2025-03-05T16:00:00',
    ]);
    expect(timezoneAdjustedDateRange('2025-03-05T20:00:00', '2025-03-06T01:00:00', 'Asia/Tokyo')).toEqual({
      start: '2025-03-06',
      end: '2025-03-06',
    });
  });

  it.each([
    ['1741132800', undefined, 1741132800],
    ['1741132800999', 'Asia/Tokyo', 1741132800],
    ['0', undefined, 0],
    ['', undefined, null],
    [null, undefined, null],
    ['next week', undefined, null],
    ['2025-03-05', 'UTC', unix('2025-03-05T00:00:00Z')],
    ['2025-03-09', 'America/New_York', unix('2025-03-09T05:00:00Z')],
    ['2025-03-05T10:00:00Z', 'Asia/Tokyo', unix('2025-03-05T10:00:00Z')],
  ])('reads the date parameter %j in %s', (text, zone, seconds) => {
    expect(parseDateString(text, zone)).toBe(seconds);
  });

  it('reads and writes days of the device', () => {
    expect(parseDateString('2025-03-05')).toBe(new Date(2025, 2, 5).getTime() / 1000);
    expect(dateFormatted(dayjs.utc(new Date(2025, 2, 5, 23, 59).toISOString()))).toBe('2025-03-05');
  });
});

it('tells a date range from a date', () => {
  expect([null, dayjs(), { start: 1 }, { start: null, end: null }].map(isDateRange)).toEqual([
    false,
    false,
    false,
    true,
  ]);
});

it('replaces the words for morning and afternoon in Japanese only', () => {
  expect(sanitizeLocaleTime('午前9:00から午後5:00', 'ja')).toBe('AM9:00からPM5:00');
  expect(sanitizeLocaleTime('午前9:00', 'en')).toBe('午前9:00');
});
