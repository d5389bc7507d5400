import { asyncScheduler } from 'rxjs';

/**
 * Milliseconds of a clock that only runs forward: for measuring how long something takes or lies back. The device's own
 * clock can be put back at any time, and a span that is measured with it then lasts until it has caught up.
 */
export const steadyTime = () => performance.now();

// `debounceTime` and its like ask it how long the last value lies back: a draft that is stored after a pause would wait for
// an hour when the clock is put back by one.
asyncScheduler.now = steadyTime;
