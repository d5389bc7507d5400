import { steadyTime } from '@/platform/steadyTime';

export const DOUBLE_TAP = 300;

let tappedAt = Number.NEGATIVE_INFINITY;

/**
 * To be called by a control that leaves as soon as it is pressed: the second half of a double tap then reaches what moves
 * into its place, and must do nothing there.
 */
export const expectSecondTap = () => {
  tappedAt = steadyTime();
};

/** After another gesture, the next tap is meant. */
export const expectNoSecondTap = () => {
  tappedAt = Number.NEGATIVE_INFINITY;
};

export const isSecondTap = () => steadyTime() - tappedAt < DOUBLE_TAP;
