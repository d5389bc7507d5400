import { debounceTime, Subject } from 'rxjs';
import { livedTime } from './index';

beforeEach(() => jest.useFakeTimers());
afterEach(() => jest.useRealTimers());

it('what waits for a pause in typing is stored also when the clock of the device is put back meanwhile', () => {
  const typed = new Subject<string>();
  const stored: string[] = [];
  typed.pipe(debounceTime(300)).subscribe((text) => stored.push(text));
  typed.next('Hel');
  jest.advanceTimersByTime(200);
  typed.next('Hello');
  jest.setSystemTime(Date.now() - 3_600_000);
  jest.advanceTimersByTime(300);
  expect(stored).toEqual(['Hello']);
});

it('who looks again after a night has not looked a moment ago, whatever the clocks say', () => {
  const HOUR = 3_600_000;
  const seenAt = livedTime();
  const hoursSince = () => Math.round((livedTime() - seenAt) / HOUR);
  // An Android phone sleeps: the date alone moves on.
  jest.setSystemTime(Date.now() + 8 * HOUR);
  expect(hoursSince()).toBe(8);
  jest.setSystemTime(Date.now() - 10 * HOUR);
  expect(hoursSince()).toBe(8);
  jest.advanceTimersByTime(HOUR);
  expect(hoursSince()).toBe(9);
});
