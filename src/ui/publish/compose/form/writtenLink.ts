/** The post's link, and how the address that it was taken from stands in the text. */
export interface WrittenLink {
  link: string;
  address: string;
}

const findAddress = (textLinks: readonly string[], before: string) =>
  textLinks.includes(before)
    ? before
    : textLinks.find((address) => address.startsWith(before) || before.startsWith(address));

/**
 * An address is one long before its last letter is typed, and the post would keep "example.co" for good. So the link grows
 * with the address that it was taken from. It stays as it is when that becomes shorter, is deleted or replaced.
 */
export const followWrittenLink = (
  link: string,
  textLinks: readonly string[],
  before: WrittenLink | undefined,
): WrittenLink | undefined => {
  if (before?.link !== link) return textLinks.includes(link) ? { link, address: link } : undefined;
  const address = findAddress(textLinks, before.address);
  if (!address) return undefined;
  const hasGrown = address !== before.address && address.startsWith(before.address);
  return { link: hasGrown ? address : link, address };
};
