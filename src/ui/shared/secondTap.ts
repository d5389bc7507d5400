export const DOUBLE_TAP = 300;

let tappedAt = 0;

/**
 * To be called by a control that leaves as soon as it is pressed: the second half of a double tap then reaches what moves
 * into its place, and must do nothing there.
 */
export const expectSecondTap = () => {
  tappedAt = Date.now();
};

/** After another gesture, the next tap is meant. */
export const expectNoSecondTap = () => {
  tappedAt = 0;
};

export const isSecondTap = () => Date.now() - tappedAt < DOUBLE_TAP;
