import { type TimeAgoTickConfig, timeAgoNextTick } from './timeAgoNextTick';

const now = new Date('2025-03-05T09:00:00Z');

beforeAll(() => {
  jest.useFakeTimers({ now });
});
afterAll(() => {
  jest.useRealTimers();
});

const DAY = 86400;

it.each<[number, TimeAgoTickConfig | undefined, number]>([
  [0, undefined, 60],
  [59, undefined, 1],
  [-59, undefined, 1],
  [60, undefined, 60],
  [3599, undefined, 60],
  [3600, undefined, 3600],
  [DAY, undefined, DAY],
  [8 * DAY, undefined, 7 * DAY],
  [Number.NaN, undefined, 7 * DAY],
  [2 * DAY, { maxPeriod: 'm' }, 60],
  [10, { minPeriod: 'h' }, 3600],
  [10, { minPeriod: 'w', maxPeriod: 's' }, 1],
])('writes a label %d s old with %j again after %d s', (age, config, seconds) => {
  expect(timeAgoNextTick(now.getTime() - age * 1000, config)).toBe(seconds * 1000);
});
