import { DOUBLE_TAP, expectSecondTap, isSecondTap, noteTouch } from './secondTap';

it('a tap counts as the second one for a moment, also when the device’s clock is put back meanwhile', () => {
  jest.useFakeTimers();
  expectSecondTap();
  jest.setSystemTime(Date.now() - 3_600_000);
  expect(isSecondTap()).toBe(true);
  jest.advanceTimersByTime(DOUBLE_TAP);
  expect(isSecondTap()).toBe(false);
  jest.useRealTimers();
});

it('a tap is meant when something else was touched since', () => {
  noteTouch();
  expectSecondTap();
  noteTouch();
  expect(isSecondTap()).toBe(true);
  noteTouch();
  expect(isSecondTap()).toBe(false);
});
