/*
 * Walks a rendered test tree and collects its readable texts. `shownTexts` descends until it meets
 * a `Text`, then `textIn` joins all strings below it, nested ones included, into one entry.
 */
import type { ReactTestRendererJSON } from 'react-test-renderer';

type Drawn = ReactTestRendererJSON | string | (ReactTestRendererJSON | string)[] | null;

const isGlyph = ({ props }: ReactTestRendererJSON) =>
  props['aria-hidden'] || props.accessibilityRole === 'image';
const textIn = (drawn: Drawn): string => {
  if (Array.isArray(drawn)) return drawn.map(textIn).join('');
  return drawn === null || typeof drawn === 'string' ? (drawn ?? '') : textIn(drawn.children);
};

/** What can be read, one entry for each text, from top to bottom. */
export const shownTexts = (drawn: Drawn): string[] => {
  if (Array.isArray(drawn)) return drawn.flatMap(shownTexts);
  // Strings outside a `Text` do not count, and a glyph is dropped with its children.
  if (drawn === null || typeof drawn === 'string' || isGlyph(drawn)) return [];
  return drawn.type === 'Text' ? [textIn(drawn)].filter(Boolean) : shownTexts(drawn.children);
};
