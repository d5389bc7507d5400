import { livedTime } from '../steadyTime';
import { whenOverdue } from './patience';
import { presence } from './presence';

const MINUTE = 60_000;
const { isAway } = presence;

let isOver: boolean;

beforeEach(() => {
  jest.useFakeTimers();
  livedTime();
  isOver = false;
});
afterEach(() => {
  presence.isAway = isAway;
  jest.useRealTimers();
});

const leave = () => {
  presence.isAway = () => true;
};
const comeBack = () => {
  presence.isAway = isAway;
  presence.returned$.next();
};
const waitFor = (settings?: Parameters<typeof whenOverdue>[1]) =>
  whenOverdue(2 * MINUTE, settings).subscribe(() => {
    isOver = true;
  });

/** Android's timers sleep with the phone, those of an iPhone fall due when it wakes. */
it.each<[system: string, sleep: () => void]>([
  ['android', () => jest.setSystemTime(Date.now() + 480 * MINUTE)],
  ['ios', () => jest.advanceTimersByTime(480 * MINUTE)],
])('a wait that outlives a night ends soon after the return, not before it (%s)', (_system, sleep) => {
  waitFor({ hearingMs: 3_000 });
  leave();
  sleep();
  expect(isOver).toBe(false);
  comeBack();
  jest.advanceTimersByTime(2_900);
  expect(isOver).toBe(false);
  jest.advanceTimersByTime(200);
  expect(isOver).toBe(true);
});

it('a short absence shortens no wait, and one that ends on return only goes on for whoever stays', () => {
  waitFor({ hearingMs: 3_000, endsOnReturnOnly: true });
  jest.advanceTimersByTime(MINUTE);
  leave();
  comeBack();
  jest.advanceTimersByTime(0.9 * MINUTE);
  expect(isOver).toBe(false);
  jest.advanceTimersByTime(0.2 * MINUTE);
  expect(isOver).toBe(true);

  isOver = false;
  waitFor({ endsOnReturnOnly: true });
  jest.advanceTimersByTime(60 * MINUTE);
  expect(isOver).toBe(false);
});
