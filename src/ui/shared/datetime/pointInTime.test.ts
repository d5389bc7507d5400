/** @jest-environment <rootDir>/scripts/machineZoneEnvironment.js */
import { dayjs } from '@/shared/utils/dayjs';
import { fromDateAndTime, isSamePoint, manipulateDate, toDateAndTime } from './pointInTime';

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
