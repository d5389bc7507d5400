import type { GestureResponderEvent } from 'react-native';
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

const touchAt = (timestamp: number) => noteTouch({ nativeEvent: { timestamp } } as GestureResponderEvent);

it('the second half of a double tap counts as such, however late the app gets to it', () => {
  jest.useFakeTimers();
  touchAt(5_000);
  expectSecondTap();
  touchAt(5_150);
  jest.advanceTimersByTime(900);
  expect(isSecondTap()).toBe(true);
  expectSecondTap();
  touchAt(5_150 + DOUBLE_TAP);
  jest.advanceTimersByTime(900);
  expect(isSecondTap()).toBe(false);
  jest.useRealTimers();
});

it('a tap is meant when something else was touched since', () => {
  touchAt(0);
  expectSecondTap();
  touchAt(0);
  expect(isSecondTap()).toBe(true);
  touchAt(0);
  expect(isSecondTap()).toBe(false);
});

it('the second half of a double tap on the way back opens no menu, and a quick tap on a row opens it', () => {
  touchAt(0);
  expectSecondTap('corner');
  touchAt(100);
  expect([isSecondTap('corner'), isSecondTap()]).toEqual([true, false]);
});
