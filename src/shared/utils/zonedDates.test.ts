/** @jest-environment ./scripts/machineZoneEnvironment.js */
import { dayjs } from './dayjs';

declare const setMachineZone: (zone: string) => void;

const HOUR = 3_600_000;
const zones = ['Asia/Tokyo', 'Europe/Berlin', 'America/New_York', 'UTC'];

/** The platform's own clock, which no date library had a hand in. */
const clockIn = (timeZone: string) =>
  new Intl.DateTimeFormat('sv-SE', { timeZone, dateStyle: 'short', timeStyle: 'medium' });

const hoursRoundTheChanges = ['2025-03-08', '2025-03-29', '2025-10-25', '2025-11-01'].flatMap((day) =>
  Array.from({ length: 60 }, (_, hour) => Date.parse(`${day}T00:30:00Z`) + hour * HOUR),
);

describe.each(['America/New_York', 'Asia/Tokyo', 'Europe/Berlin'])('on a machine in %s', (machineZone) => {
  beforeAll(() => setMachineZone(machineZone));

  it('really is there', () => expect(dayjs.tz.guess()).toBe(machineZone));

  it.each(zones)(
    'shows every hour round the clock changes as a clock in %s does, and reads it back',
    (zone) => {
      const clock = clockIn(zone);
      const wrong = hoursRoundTheChanges.filter((instant) => {
        const zoned = dayjs(instant).tz(zone);
        const shown = zoned.format('YYYY-MM-DD HH:mm:ss');
        const isKept = zoned.valueOf() === instant && dayjs(zoned.format()).valueOf() === instant;
        // In autumn one hour comes twice; its text alone means the first of them.
        const isReadBack = [0, HOUR].includes(instant - dayjs.tz(shown, zone).valueOf());
        return !(shown === clock.format(instant) && isKept && isReadBack);
      });
      expect(wrong.map((instant) => new Date(instant).toISOString())).toEqual([]);
    },
  );

  it.each([
    [
      'keeps the wall clock over spring',
      '2025-03-08T12:00',
      (d: dayjs.Dayjs) => d.add(1, 'day'),
      '2025-03-09T12:00:00-04:00',
    ],
    [
      'keeps the wall clock over months',
      '2025-10-15T09:00',
      (d: dayjs.Dayjs) => d.add(1, 'month'),
      '2025-11-15T09:00:00-05:00',
    ],
    [
      'counts real hours',
      '2025-03-09T01:30',
      (d: dayjs.Dayjs) => d.add(1, 'hour'),
      '2025-03-09T03:30:00-04:00',
    ],
    [
      'counts the hour that comes twice',
      '2025-11-02T01:30',
      (d: dayjs.Dayjs) => d.add(1, 'hour'),
      '2025-11-02T01:30:00-05:00',
    ],
    [
      'moves a skipped time on',
      '2025-03-08T02:30',
      (d: dayjs.Dayjs) => d.add(1, 'day'),
      '2025-03-09T03:30:00-04:00',
    ],
    [
      'starts a day before its change',
      '2025-03-09T15:00',
      (d: dayjs.Dayjs) => d.startOf('day'),
      '2025-03-09T00:00:00-05:00',
    ],
    [
      'ends a day after its change',
      '2025-11-02T00:10',
      (d: dayjs.Dayjs) => d.endOf('day'),
      '2025-11-02T23:59:59-05:00',
    ],
    [
      'starts a week on its Sunday',
      '2025-03-12T15:00',
      (d: dayjs.Dayjs) => d.startOf('week'),
      '2025-03-09T00:00:00-05:00',
    ],
    [
      'sets an ISO weekday',
      '2025-03-12T15:00',
      (d: dayjs.Dayjs) => d.isoWeekday(1),
      '2025-03-10T15:00:00-04:00',
    ],
    ['sets a field', '2025-03-09T15:00', (d: dayjs.Dayjs) => d.hour(1), '2025-03-09T01:00:00-05:00'],
    [
      'goes to another zone',
      '2025-03-09T02:30',
      (d: dayjs.Dayjs) => d.tz('Asia/Tokyo'),
      '2025-03-09T16:30:00+09:00',
    ],
    [
      'takes the wall clock along',
      '2025-07-01T08:00',
      (d: dayjs.Dayjs) => d.tz('Asia/Tokyo', true),
      '2025-07-01T08:00:00+09:00',
    ],
    ['goes to UTC', '2025-07-01T08:00', (d: dayjs.Dayjs) => d.utc(), '2025-07-01T12:00:00+00:00'],
  ])('%s', (_why, start, change, end) => {
    expect(change(dayjs.tz(start, 'America/New_York')).format()).toBe(end);
  });

  it('compares and counts days by the clock of the zone', () => {
    const noon = dayjs.tz('2025-03-08T12:00', 'America/New_York');
    const nextNoon = dayjs.tz('2025-03-09T12:00', 'America/New_York');
    expect(nextNoon.diff(noon, 'day', true)).toBe(1);
    expect(nextNoon.diff(noon, 'hour')).toBe(23);
    expect(noon.isSame(noon.toDate())).toBe(true);
    expect(noon.isSame('2025-03-09T03:00:00Z', 'day')).toBe(true);
    expect(noon.isSame('2025-03-09T05:00:00Z', 'day')).toBe(false);
    expect(dayjs.utc('2025-03-10T00:00:00Z').diff(nextNoon, 'hour')).toBe(8);
  });

  it('starts the day when midnight is skipped, and ends it with the second 23:30', () => {
    // Beirut moves from 00:00 to 01:00; Havana from 01:00 back to 00:00; Azores-like late hours do the same.
    expect(dayjs.tz('2025-03-30T12:00', 'Asia/Beirut').startOf('day').format()).toBe(
      '2025-03-30T01:00:00+03:00',
    );
    expect(dayjs.tz('2025-10-25T12:00', 'Asia/Beirut').endOf('day').format()).toBe(
      '2025-10-25T23:59:59+02:00',
    );
  });

  it('reads texts in a given form, instants, and refuses nonsense', () => {
    expect(dayjs.tz('05/03/2025 09:00', 'DD/MM/YYYY HH:mm', 'Asia/Tokyo').toISOString()).toBe(
      '2025-03-05T00:00:00.000Z',
    );
    expect(dayjs.tz('2025-03-05T00:00:00Z', 'Asia/Tokyo').format('HH:mm')).toBe('09:00');
    expect(dayjs.tz('soon', 'Asia/Tokyo').isValid()).toBe(false);
  });
});
