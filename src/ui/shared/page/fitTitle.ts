const SMALLEST = 14;

/** Systems round the size of letters up. */
const USABLE = 0.96;

/** Two lines, less what their ends leave blank. */
const LINES = 1.9;

/** How wide a text is, in letters as high as wide. */
const measure = (text: string) =>
  [...text].reduce((width, letter) => width + (letter > '\u2e7f' ? 1 : 0.58), 0);

/**
 * By how much a title shrinks, so that two lines hold it and none ends inside of a word. Japanese has no blanks between
 * its words: a title that fits into one line is not broken at all. One that has to break anyway does not shrink for it.
 */
export const fitTitle = (title: string, room: number, fontSize: number): number => {
  const toFill = (width: number) => (room * USABLE) / (width * fontSize);
  const smallest = SMALLEST / fontSize;
  const unbroken = toFill(Math.max(...title.split(/\s+/).map(measure)));
  const whole = toFill(measure(title)) * LINES;
  return Math.max(smallest, Math.min(1, whole, unbroken < smallest ? 1 : unbroken));
};
