import { MENTION_INPUT_REGEX, TRIGGER_MENTION, toMentionName } from './mentionMarkup';

/** A range of the plain text that stands for a user or a group. */
export interface Mention {
  start: number;
  end: number;
  id: string;
  name: string;
}

/** What a text field shows, and the mentions beside it in their order. */
export interface MentionText {
  text: string;
  mentions: readonly Mention[];
}

export interface Selection {
  start: number;
  end: number;
}

interface Edit extends Selection {
  /** What stands in the range now. */
  inserted: string;
}

/** Input form, with mentions as "{@}[name](id)", to what the field shows. */
export const readMentionText = (input: string): MentionText => {
  const mentions: Mention[] = [];
  let text = '';
  let read = 0;
  for (const { index, 0: markup, groups } of input.matchAll(MENTION_INPUT_REGEX)) {
    const { trigger, id, name } = groups as { trigger: string; id: string; name: string };
    // Somebody's own braces, before a link.
    if (trigger !== TRIGGER_MENTION) continue;
    text += input.slice(read, index);
    const start = text.length;
    text += TRIGGER_MENTION + name;
    mentions.push({ start, end: text.length, id, name });
    read = index + markup.length;
  }
  return { text: text + input.slice(read), mentions };
};

/** Cuts the text at its mentions: each piece is plain text or a mention. */
export const splitMentionText = ({ text, mentions }: MentionText) => {
  const pieces: { text: string; mention?: Mention }[] = [];
  let read = 0;
  for (const mention of mentions) {
    if (mention.start > read) pieces.push({ text: text.slice(read, mention.start) });
    pieces.push({ text: text.slice(mention.start, mention.end), mention });
    read = mention.end;
  }
  if (read < text.length) pieces.push({ text: text.slice(read) });
  return pieces;
};

/** The stored form, with mentions as "{id}". What was typed goes into it as it is, also when it looks like markup. */
export const writeNote = (content: MentionText) =>
  splitMentionText(content)
    .map(({ text, mention }) => (mention ? `{${mention.id}}` : text))
    .join('');

const touches = (mention: Mention, { start, end }: Selection) => mention.start < end && mention.end > start;
const isCut = (mention: Mention, edit: Selection) =>
  touches(mention, edit) && (mention.start < edit.start || mention.end > edit.end);
const isInsidePair = (text: string, index: number) => /^[\udc00-\udfff]/.test(text.slice(index, index + 1));

/** The selected range, when the rest of the text is as it was. */
const replaceSelection = (text: string, typed: string, { start, end }: Selection): Edit | undefined => {
  const tail = text.length - end;
  const isRestSame =
    end > start &&
    typed.length >= start + tail &&
    typed.startsWith(text.slice(0, start)) &&
    typed.endsWith(text.slice(end));
  return isRestSame ? { start, end, inserted: typed.slice(start, typed.length - tail) } : undefined;
};

const smallestEdit = (text: string, typed: string): Edit => {
  let start = 0;
  while (start < text.length && start < typed.length && text[start] === typed[start]) start++;
  let [end, typedEnd] = [text.length, typed.length];
  while (end > start && typedEnd > start && text[end - 1] === typed[typedEnd - 1]) {
    end--;
    typedEnd--;
  }
  return { start, end, inserted: typed.slice(start, typedEnd) };
};

/**
 * What was done to the text, told by the result alone. One of two equal neighbours may be the new or the
 * missing one: of all readings that give the same text, the one that leaves mentions whole is taken.
 */
const findEdit = ({ text, mentions }: MentionText, typed: string, selection: Selection): Edit => {
  const replaced = replaceSelection(text, typed, selection);
  if (replaced) return replaced;
  const edit = smallestEdit(text, typed);
  const size = Math.max(edit.end - edit.start, edit.inserted.length);
  if (edit.inserted && edit.end > edit.start) return edit;

  const longer = edit.inserted ? typed : text;
  const cost = ({ start, end }: Selection) =>
    (mentions.some((mention) => isCut(mention, { start, end })) ? 4 : 0) +
    (isInsidePair(longer, start) ? 2 : 0) +
    (start === selection.start || end === selection.start ? 0 : 1);
  let best = edit;
  let bestCost = cost(edit);
  for (
    let start = edit.start;
    bestCost > 0 && start > 0 && longer[start - 1] === longer[start + size - 1];
  ) {
    start--;
    const other = edit.inserted
      ? { start, end: start, inserted: typed.slice(start, start + size) }
      : { start, end: start + size, inserted: '' };
    const otherCost = cost(other);
    if (otherCost < bestCost) [best, bestCost] = [other, otherCost];
  }
  return best;
};

const replaceRange = ({ text, mentions }: MentionText, { start, end, inserted }: Edit): MentionText => {
  const shift = inserted.length - (end - start);
  return {
    text: text.slice(0, start) + inserted + text.slice(end),
    mentions: mentions
      .filter((mention) => !touches(mention, { start, end }))
      .map((mention) =>
        mention.start >= end
          ? { ...mention, start: mention.start + shift, end: mention.end + shift }
          : mention,
      ),
  };
};

/**
 * The content after someone changed the field's text to `typed`. `selection` is the one before the change.
 * Deleting a part of a mention takes all of it, so the new text can be shorter than `typed`. A mention that
 * is typed into becomes plain text: then nothing has to be written to the field, where it would disturb a
 * composing keyboard; `mayShorten` false keeps to that for deletions too.
 */
export const applyTyping = (
  before: MentionText,
  typed: string,
  selection: Selection,
  mayShorten = true,
): MentionText & { from: number; caret: number } => {
  const edit = findEdit(before, typed, selection);
  if (!edit.inserted && mayShorten) {
    for (const mention of before.mentions.filter((one) => isCut(one, edit))) {
      edit.start = Math.min(edit.start, mention.start);
      edit.end = Math.max(edit.end, mention.end);
    }
  }
  return { ...replaceRange(before, edit), from: edit.start, caret: edit.start + edit.inserted.length };
};

/**
 * Mentions in a text that came in at once, by pasting or undoing. `seen` holds the ids of those that stood in
 * the field before, by name: their text would look like a mention and reach nobody.
 */
export const adoptMentions = (
  { text, mentions }: MentionText,
  { start: from, end: to }: Selection,
  seen: ReadonlyMap<string, string>,
): MentionText => {
  const adopted = [...mentions];
  for (const [name, id] of [...seen].sort(([a], [b]) => b.length - a.length)) {
    const shown = TRIGGER_MENTION + name;
    for (
      let start = text.indexOf(shown, from);
      start >= 0 && start < to;
      start = text.indexOf(shown, start + 1)
    ) {
      const end = start + shown.length;
      const isWhole = end <= to && !/^\w\w/.test(text.slice(end - 1, end + 1));
      if (isWhole && !adopted.some((mention) => touches(mention, { start, end }))) {
        adopted.push({ start, end, id, name });
      }
    }
  }
  return { text, mentions: adopted.sort((a, b) => a.start - b.start) };
};

/** A caret that lands inside a mention goes on to its edge: in steps past it, else to the nearer one. */
export const moveOutOfMention = (
  { mentions }: MentionText,
  { start: caret, end }: Selection,
  previous: Selection,
) => {
  const mention = caret === end ? mentions.find((one) => one.start < caret && caret < one.end) : undefined;
  if (!mention) return caret;
  if (previous.end === mention.end && caret === mention.end - 1) return mention.start;
  if (previous.start === mention.start && caret === mention.start + 1) return mention.end;
  return caret - mention.start < mention.end - caret ? mention.start : mention.end;
};

// Not after a letter or a digit, where it belongs to a mail address. Japanese keyboards write the wide sign.
const TYPED_MENTION = /(?:^|[^\w.+-])([@＠](?!\s)([^@＠\r\n]{0,50}))$/;

/** What is being typed after the trigger, up to the caret. */
export const findKeyword = ({ text, mentions }: MentionText, caret: number) => {
  if (mentions.some(({ start, end }) => start < caret && caret < end)) return undefined;
  const from = Math.max(0, ...mentions.map(({ end }) => (end <= caret ? end : 0)));
  const found = TYPED_MENTION.exec(text.slice(from, caret));
  return found ? { start: caret - found[1]!.length, keyword: found[2]! } : undefined;
};

/** Puts a chosen mention in place of the trigger and keyword before the caret, and a blank after it. */
export const insertMention = (
  content: MentionText,
  caret: number,
  chosen: { id: string; name?: string },
): MentionText & { caret: number } => {
  const name = toMentionName(chosen);
  const start = findKeyword(content, caret)?.start ?? caret;
  const shown = TRIGGER_MENTION + name;
  const hasBlank = /^[ \u3000]/.test(content.text.slice(caret));
  const { text, mentions } = replaceRange(content, {
    start,
    end: caret,
    inserted: hasBlank ? shown : `${shown} `,
  });
  const mention = { start, end: start + shown.length, id: chosen.id, name };
  return {
    text,
    mentions: [...mentions, mention].sort((a, b) => a.start - b.start),
    caret: mention.end + 1,
  };
};
