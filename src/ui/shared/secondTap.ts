import { steadyTime } from '@/platform/steadyTime';

export const DOUBLE_TAP = 300;

let tappedAt = Number.NEGATIVE_INFINITY;
let touches = 0;
let touchesThen = 0;

/** Each touch that begins. Answers that nobody above wants it, as the toolkit asks. */
export const noteTouch = () => {
  touches += 1;
  return false;
};

/**
 * To be called by a control that leaves as soon as it is pressed: the second half of a double tap then reaches what moves
 * into its place, and must do nothing there.
 */
export const expectSecondTap = () => {
  tappedAt = steadyTime();
  touchesThen = touches;
};

/** After another gesture, the next tap is meant. */
export const expectNoSecondTap = () => {
  tappedAt = Number.NEGATIVE_INFINITY;
};

/** Whoever has touched something else in between means this tap, however quick they are. */
export const isSecondTap = () => steadyTime() - tappedAt < DOUBLE_TAP && touches - touchesThen <= 1;
