/** The post's link, and the text that it was last seen in. */
export interface WrittenLink {
  link: string;
  text: string;
  textLinks: readonly string[];
  /** The link before the member began to take letters away from it. */
  whole?: string;
}

/**
 * An address is one long before its last letter is typed, and the post would keep "example.co" for good. So the link follows
 * each change of the address that it was taken from, and stays when that is deleted, also letter by letter. To be asked
 * after each change of the text.
 */
export const followWrittenLink = (
  link: string,
  text: string,
  textLinks: readonly string[],
  before: WrittenLink | undefined,
): WrittenLink => {
  if (before?.link !== link) return { link, text, textLinks };
  const whole = text.length < before.text.length ? before.whole : undefined;
  if (textLinks.includes(link) || !before.textLinks.includes(link)) return { link, text, textLinks, whole };
  const next = textLinks.find((address) => !before.textLinks.includes(address));
  if (!next) return { link: whole ?? link, text, textLinks };
  return { link: next, text, textLinks, whole: link.startsWith(next) ? (whole ?? link) : undefined };
};
