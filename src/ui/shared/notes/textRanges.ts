import type { TextTag } from '@/shared/records/textTag';

interface TextPiece {
  text: string;
  link?: string;
}

const hasRange = (tag: TextTag): tag is TextTag & { offset: number } =>
  tag.offset !== undefined && tag.offset !== null && tag.length > 0;

/** Cuts a text at its tagged ranges and shows what each stands for. Ranges count code points. */
export const splitTaggedText = (
  text: string,
  textTags: readonly TextTag[] | null | undefined,
): TextPiece[] => {
  const tags = textTags?.filter(hasRange) ?? [];
  if (tags.length === 0) return [{ text }];
  const points = Array.from(text);
  const cut = (start: number, end?: number) => points.slice(start, end).join('');
  return [
    { text: cut(0, tags[0]!.offset) },
    ...tags.flatMap(({ offset, length, displayText, text: covered, link }, index) => [
      { text: displayText || covered || cut(offset, offset + length), link },
      { text: cut(offset + length, tags[index + 1]?.offset) },
    ]),
  ].filter((piece) => piece.text !== '');
};
