import { asyncScheduler } from 'rxjs';

/**
 * Milliseconds of a clock that only runs forward: for measuring how long something takes. The device's own clock can be put
 * back at any time, and a span that is measured with it then lasts until it has caught up. While an Android phone sleeps,
 * this one stands still.
 */
export const steadyTime = () => performance.now();

// `debounceTime` and its like ask it how long the last value lies back: a draft that is stored after a pause would wait for
// an hour when the clock is put back by one.
asyncScheduler.now = steadyTime;

const readClocks = () => [Date.now(), steadyTime()] as const;

let lived = 0;
let clocks = readClocks();

/**
 * Milliseconds for a span that a person lives through, such as how long ago they looked at something. At each step the
 * clock counts that has gone further, so that neither a sleep of the phone nor a date that was put back makes something old
 * look fresh.
 */
export const livedTime = () => {
  const before = clocks;
  clocks = readClocks();
  lived += Math.max(clocks[0] - before[0], clocks[1] - before[1]);
  return lived;
};
