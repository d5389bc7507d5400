/** @jest-environment <rootDir>/scripts/machineZoneEnvironment.js */
import { dayjs } from '@/shared/utils/dayjs';
import { formatTimeOfDay, fromDateAndTime, isSamePoint, manipulateDate, toDateAndTime } from './pointInTime';

declare const setMachineZone: (zone: string) => void;

describe('a point in time as a day and a time of day', () => {
  it('comes back to the same point, seconds included', () => {
    const point = '2024-05-01T09:30:12.345Z';
    expect(fromDateAndTime(toDateAndTime(point))).toBe(point);
  });

  it('moves only the time when the time was edited', () => {
    const { date } = toDateAndTime('2024-05-01T09:30:12.345Z');
    const moved = dayjs(fromDateAndTime({ date, time: { hours: 19, minutes: 5 } }));
    expect(moved.format('YYYY-MM-DD HH:mm:ss.SSS')).toBe(`${dayjs(date).format('YYYY-MM-DD')} 19:05:12.345`);
  });

  it('offers half an hour from now when there is none', () => {
    jest.useFakeTimers({ now: new Date('2024-05-01T10:00:00.000Z') });
    expect(manipulateDate()).toBe('2024-05-01T10:30:00.000Z');
    expect(manipulateDate({ hours: 1 })).toBe('2024-05-01T11:30:00.000Z');
    expect(fromDateAndTime(toDateAndTime(undefined))).toBe('2024-05-01T10:30:00.000Z');
    jest.useRealTimers();
  });

  it.each([
    ['two missing points', undefined, null, true],
    ['one missing point', undefined, '2024-05-01T10:00:00.000Z', false],
    ['one instant in two notations', '2024-05-01T10:00:00Z', '2024-05-01T12:00:00.000+02:00', true],
  ])('compares %s', (_why, a, b, isSame) => expect(isSamePoint(a, b)).toBe(isSame));
});

describe('on the night on which clocks are set back', () => {
  const [first, second] = ['2027-10-31T00:10:00.000Z', '2027-10-31T01:10:00.000Z'];
  const moveTo = (from: string, minutes: number) =>
    fromDateAndTime({ ...toDateAndTime(from), time: { hours: 1, minutes } });
  beforeAll(() => {
    setMachineZone('Europe/London');
    jest.useFakeTimers({ now: new Date(first) });
  });
  afterAll(() => jest.useRealTimers());

  it('a time stays in the hour in which it was, and is never chosen in the past', () => {
    expect([first, second].map((point) => toDateAndTime(point).time)).toEqual([
      { hours: 1, minutes: 10 },
      { hours: 1, minutes: 10 },
    ]);
    expect(moveTo(first, 40)).toBe('2027-10-31T00:40:00.000Z');
    expect(moveTo(second, 40)).toBe('2027-10-31T01:40:00.000Z');
    jest.setSystemTime(new Date(second));
    expect(moveTo('2027-10-30T23:00:00.000Z', 40)).toBe('2027-10-31T01:40:00.000Z');
  });
});

describe('where clocks are changed', () => {
  afterEach(() => jest.useRealTimers());

  it.each([
    ['Europe/London', '2027-03-28', 'skips it', '01:30', '02:30', '2027-03-28T01:30:00.000Z'],
    ['Europe/London', '2027-03-28', 'has set forward', '14:00', '14:00', '2027-03-28T13:00:00.000Z'],
    [
      'Europe/London',
      '2027-03-29',
      'was set forward the day before',
      '01:30',
      '01:30',
      '2027-03-29T00:30:00.000Z',
    ],
    ['Europe/London', '2027-10-31', 'shows it twice', '01:30', '01:30', '2027-10-31T00:30:00.000Z'],
    ['Europe/London', '2027-10-31', 'has set back', '02:00', '02:00', '2027-10-31T02:00:00.000Z'],
    ['America/New_York', '2027-03-14', 'skips it', '02:15', '03:15', '2027-03-14T07:15:00.000Z'],
    ['America/New_York', '2027-11-07', 'shows it twice', '01:15', '01:15', '2027-11-07T05:15:00.000Z'],
    ['Australia/Lord_Howe', '2027-10-03', 'skips half an hour', '02:10', '02:40', '2027-10-02T15:40:00.000Z'],
    [
      'Australia/Lord_Howe',
      '2027-04-04',
      'shows half an hour twice',
      '01:40',
      '01:40',
      '2027-04-03T14:40:00.000Z',
    ],
    ['America/Santiago', '2027-09-05', 'begins the day at one', '00:20', '01:20', '2027-09-05T04:20:00.000Z'],
    ['Asia/Tokyo', '2027-03-28', 'has one midnight', '24:10', '00:10', '2027-03-27T15:10:00.000Z'],
    ['Asia/Tokyo', '2027-03-28', 'knows no summer time', '01:30', '01:30', '2027-03-27T16:30:00.000Z'],
  ])('in %s on %s, whose clock %s, %s is written as %s', (zone, day, _why, chosen, shown, point) => {
    setMachineZone(zone);
    const [hours = 0, minutes = 0] = chosen.split(':').map(Number);
    // Chosen months before, and on the very day.
    for (const now of ['2027-01-02T12:00:00Z', `${day}T00:00`]) {
      jest.useFakeTimers({ now: new Date(now) });
      const date = dayjs(`${day}T00:00`).toDate();
      expect(fromDateAndTime({ date, time: { hours, minutes } })).toBe(point);
      expect(formatTimeOfDay(toDateAndTime(point).time, 'ja')).toBe(shown);
      expect(formatTimeOfDay({ hours: 1, minutes: 30 }, 'en')).toBe('1:30 AM');
    }
  });
});
