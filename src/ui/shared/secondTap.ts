import { steadyTime } from '@/platform/steadyTime';
import { isTouched, touches } from '@/platform/touches';

export const DOUBLE_TAP = 300;

let tappedAt = Number.NEGATIVE_INFINITY;
let touchesThen = 0;
let touchedThenAt = Number.NaN;
let placeThen: Place | undefined;

/**
 * Where pages have their way back, and others the button of their menu; where they lead on; what surrounds an open sheet;
 * what takes a picture out of a row.
 */
type Place = 'corner' | 'onward' | 'backdrop' | 'picture';

/**
 * To be called by a control that leaves as soon as it is pressed: the second half of a double tap then reaches what moves
 * into its place, and must do nothing there. With the name of that place, taps elsewhere are meant, however quick they are.
 *
 * One rule for every touch, which turned away any quick one that meets another control at the same spot, would spare these
 * calls. But it would also turn away taps that are meant, such as two steps back in one corner.
 */
export const expectSecondTap = (place?: Place) => {
  placeThen = place;
  tappedAt = steadyTime();
  touchesThen = touches.count;
  touchedThenAt = touches.latestAt;
};

/** After another gesture, the next tap is meant. */
export const expectNoSecondTap = () => {
  tappedAt = Number.NEGATIVE_INFINITY;
  touchedThenAt = Number.NaN;
};

/**
 * Whoever has touched something else in between means this tap, however quick they are. While a page is being drawn, taps
 * have to wait: how soon one followed the other, only the touches themselves can tell.
 */
export const isSecondTap = (place?: Place) =>
  isTouched() &&
  (placeThen === undefined || placeThen === place) &&
  touches.count - touchesThen <= 1 &&
  (steadyTime() - tappedAt < DOUBLE_TAP ||
    (touches.count > touchesThen && touches.latestAt - touchedThenAt < DOUBLE_TAP));
