interface Swiped {
  close: () => void;
}

/** A finger that swipes a row also moves the list by some points. */
const STILL = 24;

let row: Swiped | undefined;
/** Where the list stood that has scrolled last, now and when the row opened. */
let offset = 0;
let openedAt = 0;

/** The one row of the app that stands open. It closes when another one opens, and when its list scrolls or is left. */
export const swipedRow = {
  opened: (opened: Swiped) => {
    if (row === opened) return;
    row?.close();
    row = opened;
    openedAt = offset;
  },
  closed: (closed: Swiped) => {
    if (row === closed) row = undefined;
  },
  close: () => row?.close(),
  /** A list stands there now. */
  scrolledTo: (now: number) => {
    offset = now;
    if (row && Math.abs(offset - openedAt) > STILL) row.close();
  },
};
