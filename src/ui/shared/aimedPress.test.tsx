/*
 * Tests when a finger's press counts, with fake time and fake places. `draw` registers a control
 * through the hook and returns ways to tap it, move it or press a key on it.
 */
import { renderHook } from '@testing-library/react-native';
import type { PropsWithChildren } from 'react';
import type { GestureResponderEvent } from 'react-native';
import { createMovingPart, MovingPartContext, pageHasMoved, UNSEEN_MS, useAimedPress } from './aimedPress';
import { finger, touch } from './testing/touch';

beforeAll(() => {
  jest.useFakeTimers();
  touch();
});
// The last press and the page's last move are kept by the module and outlast a test; this wait
// makes them too old to matter.
beforeEach(() => jest.advanceTimersByTime(UNSEEN_MS));
afterAll(() => jest.useRealTimers());

/** A button 44 points high, which a test can move. */
const draw = (top: number, part = createMovingPart()) => {
  const onPress = jest.fn();
  const wrapper = ({ children }: PropsWithChildren) => (
    <MovingPartContext.Provider value={part}>{children}</MovingPartContext.Provider>
  );
  const [control, press] = renderHook(() => useAimedPress(onPress), { wrapper }).result.current;
  const place = { left: 0, right: 200, top, bottom: top + 44 };
  // Copies the place at each call. Otherwise `moveTo` would also change the rectangle remembered
  // at the last press, and no move could be noticed.
  Object.assign(control, { current: { getBoundingClientRect: () => ({ ...place }) } });
  return {
    count: () => onPress.mock.calls.length,
    moveTo: (y: number) => Object.assign(place, { top: y, bottom: y + 44 }),
    tap: () => press?.(finger(100, place.top + 22) as unknown as GestureResponderEvent),
    // An event without coordinates has no point, so it skips the rules for fingers.
    pressKey: () => press?.({ nativeEvent: {} } as GestureResponderEvent),
  };
};

it('what has just come takes no finger, and every key', () => {
  const approve = draw(100);
  // At 399 ms the tap is refused; one more millisecond reaches the limit of 400 and it counts.
  jest.advanceTimersByTime(UNSEEN_MS - 1);
  approve.tap();
  expect(approve.count()).toBe(0);
  approve.pressKey();
  approve.pressKey();
  expect(approve.count()).toBe(2);
  jest.advanceTimersByTime(1);
  approve.tap();
  expect(approve.count()).toBe(3);
});

it('what a tap has moved takes no finger that was on its way to what lay there before', async () => {
  const [seeMore, approve, row] = [draw(100), draw(200), draw(600)];
  jest.advanceTimersByTime(UNSEEN_MS);
  seeMore.tap();
  await Promise.resolve();
  // The tap then lands at y 322, but the remembered place ends at 244, or 256 with the reach of
  // 12.
  approve.moveTo(300);
  jest.advanceTimersByTime(UNSEEN_MS - 1);
  approve.tap();
  expect(approve.count()).toBe(0);
  // It lies where it lay, however quick the finger is.
  row.tap();
  expect(row.count()).toBe(1);
  jest.advanceTimersByTime(UNSEEN_MS);
  approve.tap();
  expect(approve.count()).toBe(1);
});

it('a part of the page that moves takes no finger, and the bar above it does', () => {
  const part = createMovingPart();
  const [next, media] = [draw(0), draw(300, part)];
  jest.advanceTimersByTime(UNSEEN_MS);
  pageHasMoved(part);
  next.tap();
  media.tap();
  expect([next.count(), media.count()]).toEqual([1, 0]);
});

it('a double tap counts once, whatever lies there by its second half', async () => {
  const [back, menu] = [draw(0), draw(0)];
  jest.advanceTimersByTime(UNSEEN_MS);
  back.tap();
  // A slow phone draws the page for a second, and gets to the second tap only then.
  jest.advanceTimersByTime(1_000);
  // Lets the pending promise set the time of the first press anew, after the slow second. Without
  // it that press would seem 1,000 ms old and the second tap would count.
  await Promise.resolve();
  menu.tap();
  back.tap();
  expect([back.count(), menu.count()]).toEqual([1, 0]);
  jest.advanceTimersByTime(UNSEEN_MS);
  menu.tap();
  expect(menu.count()).toBe(1);
});

it('nothing takes a finger right after the page has moved by itself', () => {
  const row = draw(100);
  jest.advanceTimersByTime(UNSEEN_MS);
  // Without an argument it marks the whole page, which holds for controls in every part.
  pageHasMoved();
  row.tap();
  expect(row.count()).toBe(0);
});
