const SMALLEST = 14 / 22;

/** How wide a text is, in letters as high as wide. */
const measure = (text: string) =>
  [...text].reduce((width, letter) => width + (letter > '\u2e7f' ? 1 : 0.58), 0);

/**
 * By how much a title shrinks, so that no line ends inside of a word. Japanese has no blanks between its words: a title
 * that fits into one line is not broken at all, a longer one anywhere.
 */
export const fitTitle = (title: string, room: number, fontSize: number): number => {
  const longest = Math.max(...title.split(/\s+/).map(measure));
  return Math.min(1, Math.max(SMALLEST, room / (longest * fontSize)));
};
