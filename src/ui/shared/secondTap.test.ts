import { DOUBLE_TAP, expectSecondTap, isSecondTap } from './secondTap';
import { touch } from './testing/touch';

it('keys may press as quickly as they like', () => {
  expectSecondTap();
  expect(isSecondTap()).toBe(false);
});

it('a tap counts as the second one for a moment, also when the device’s clock is put back meanwhile', () => {
  jest.useFakeTimers();
  touch();
  expectSecondTap();
  jest.setSystemTime(Date.now() - 3_600_000);
  expect(isSecondTap()).toBe(true);
  jest.advanceTimersByTime(DOUBLE_TAP);
  expect(isSecondTap()).toBe(false);
  jest.useRealTimers();
});

it('the second half of a double tap counts as such, however late the app gets to it', () => {
  jest.useFakeTimers();
  touch(5_000);
  expectSecondTap();
  touch(5_150);
  jest.advanceTimersByTime(900);
  expect(isSecondTap()).toBe(true);
  expectSecondTap();
  touch(5_150 + DOUBLE_TAP);
  jest.advanceTimersByTime(900);
  expect(isSecondTap()).toBe(false);
  jest.useRealTimers();
});

it('a tap is meant when something else was touched since', () => {
  touch();
  expectSecondTap();
  touch();
  expect(isSecondTap()).toBe(true);
  touch();
  expect(isSecondTap()).toBe(false);
});

it('the second half of a double tap on the way back opens no menu, and a quick tap on a row opens it', () => {
  touch();
  expectSecondTap('corner');
  touch(100);
  expect([isSecondTap('corner'), isSecondTap()]).toEqual([true, false]);
});
