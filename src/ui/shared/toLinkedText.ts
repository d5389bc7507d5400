export interface LinkedPiece {
  text: string;
  href?: string;
}

const PIECE = /<a ([^<>]*)>([^<>]*)<\/a>|([^<>]+)/gy;
const HREF = /(?:^| )href="([^"]*)"/;

const CHARACTERS: Readonly<Record<string, string>> = {
  '&amp;': '&',
  '&lt;': '<',
  '&gt;': '>',
  '&quot;': '"',
  '&#39;': "'",
};
const ESCAPE = /&[#\w]+;/g;

const toPlain = (text: string) => text.replace(ESCAPE, (name) => CHARACTERS[name] ?? name);
const isKnown = (html: string) => (html.match(ESCAPE) ?? []).every((name) => name in CHARACTERS);

/** An HTML fragment as its pieces, when it is nothing but text and links; else nothing. */
export const toLinkedText = (html: string): LinkedPiece[] | undefined => {
  const pieces: LinkedPiece[] = [];
  let end = 0;
  for (const { 0: match, 1: attributes, 2: label, 3: text, index } of html.matchAll(PIECE)) {
    end = index + match.length;
    const href = attributes?.match(HREF)?.[1];
    // A class may hide or colour what it is on.
    if (attributes !== undefined && (!href || attributes.includes('class='))) return undefined;
    pieces.push({ text: toPlain(text ?? label ?? ''), ...(href && { href: toPlain(href) }) });
  }
  return end === html.length && isKnown(html) ? pieces : undefined;
};
