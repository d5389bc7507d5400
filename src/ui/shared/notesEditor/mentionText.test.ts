import { mentionToNote } from './mentionMarkup';
import {
  adoptMentions,
  applyTyping,
  findKeyword,
  insertMention,
  type MentionText,
  moveOutOfMention,
  readMentionText,
  writeNote,
} from './mentionText';

const ANN = '{@}[Ann](u1)';
const ANN_TOO = '{@}[Ann](u2)';
const KEN = '{@}[山田 健](u3)';

/** "|" marks the selection: one for a caret, two for a range. */
const read = (marked: string) => {
  const plain = readMentionText(marked.replaceAll('|', ''));
  const shown = readMentionText(marked).text;
  const start = shown.indexOf('|');
  const end = shown.lastIndexOf('|');
  return { content: plain, selection: { start, end: end > start ? end - 1 : start } };
};

describe('a change of a text with mentions', () => {
  it.each([
    ['typing before a mention moves it', `|hi ${ANN}`, 'oh hi @Ann', `oh hi ${ANN}`],
    ['typing right behind a mention leaves it', `${ANN}|`, '@Ann!', `${ANN}!`],
    ['the same letter as its last one, too', `${ANN}|`, '@Annn', `${ANN}n`],
    ['and the trigger right before it', `|${ANN}`, '@@Ann', `@${ANN}`],
    ['typing into a mention makes it plain text', `${ANN}`, '@AnXn', '@AnXn'],
    ['backspace behind a mention removes all of it', `hi ${ANN}|`, 'hi @An', 'hi '],
    ['also between two others', `${ANN} ${KEN}| ${ANN}`, '@Ann @山田  @Ann', `${ANN}  ${ANN}`],
    ['deleting a letter beside a mention leaves it', `${ANN}n|`, '@Ann', ANN],
    ['deleting the end of one and the start of the next removes both', `${ANN}${KEN}`, '@An山田 健', ''],
    ['cutting out a text with a mention', `a |${ANN} b| c`, 'a  c', 'a  c'],
    ['cutting the first of two equal names keeps the second', `|${ANN} |${ANN_TOO}`, '@Ann', ANN_TOO],
    ['cutting the second keeps the first', `${ANN}| ${ANN_TOO}|`, '@Ann', ANN],
    ['what is typed over a mention stays, even its trigger', `|${ANN}| x`, '@ x', '@ x'],
    ['pasting over a part of a mention', `a ${ANN} b`, 'a @AnPASTE b', 'a @AnPASTE b'],
    ['pasting a text that holds the name', `|${ANN}`, '@Ann @Ann', `@Ann ${ANN}`],
    ['composing Japanese behind a mention', `${KEN}|`, '@山田 健さn', `${KEN}さn`],
    ['and converting it', `${KEN}さn|`, '@山田 健さん', `${KEN}さん`],
    ['an emoji that replaces its twin', `${ANN} 😀|`, '@Ann 😁', `${ANN} 😁`],
    ['emptying the field', `${ANN} and ${KEN}`, '', ''],
  ])('%s', (_why, before, typed, after) => {
    const { content, selection } = read(before);
    expect(writeNote(applyTyping(content, typed, selection))).toBe(mentionToNote(after));
  });

  it('a link behind braces stays what it is', () => {
    const typed = 'Ask {name}[our page](https://example.com)';
    const content = applyTyping({ text: '', mentions: [] }, typed, { start: 0, end: 0 });
    expect(writeNote(content)).toBe(typed);
    expect(readMentionText(typed)).toEqual({ text: typed, mentions: [] });
  });

  it('writes nothing to the field while someone composes', () => {
    const { content, selection } = read(`${ANN}|`);
    expect(applyTyping(content, '@An', selection, false)).toEqual({
      text: '@An',
      mentions: [],
      from: 3,
      caret: 3,
    });
  });

  it.each([
    ['a mention that was cut', '@Ann, hi', `${ANN}, hi`],
    ['the longer of two names', '@Ann Lee @Ann', `{@}[Ann Lee](u5) ${ANN}`],
    ['not the start of another name', '@Anna', '@Anna'],
    ['before Japanese', '@山田 健さん', `${KEN}さん`],
  ])('pasting brings back %s', (_why, text, after) => {
    const seen = new Map([
      ['Ann', 'u1'],
      ['Ann Lee', 'u5'],
      ['山田 健', 'u3'],
    ]);
    const range = { start: 0, end: text.length };
    expect(writeNote(adoptMentions({ text, mentions: [] }, range, seen))).toBe(mentionToNote(after));
  });

  it('never loses a letter, nor shifts a mention, whatever is done', () => {
    let seed = 7;
    const random = (below: number) => {
      seed = (seed * 16807) % 2147483647;
      return seed % below;
    };
    const pieces = ['n', '@', ' ', '@Ann', '😀', 'さ', 'nn ', '\n'];
    let content: MentionText = readMentionText(`n${ANN}n ${ANN_TOO}${KEN}@`);
    for (let round = 0; round < 3000; round++) {
      const { length } = content.text;
      const start = random(length + 1);
      const end = random(2) ? start : Math.min(length, start + random(6));
      const inserted = length > 60 || (end > start && random(2)) ? '' : pieces[random(pieces.length)]!;
      const typed = content.text.slice(0, start) + inserted + content.text.slice(end);
      const after = applyTyping(content, typed, { start, end });
      if (inserted) expect(after.text).toBe(typed);
      else expect(typed.length).toBeGreaterThanOrEqual(after.text.length);
      for (const mention of after.mentions) {
        expect(after.text.slice(mention.start, mention.end)).toBe(`@${mention.name}`);
      }
      const { caret, from: _from, ...rest } = after;
      expect(caret).toBeLessThanOrEqual(after.text.length);
      content = random(9) ? rest : insertMention(rest, caret, { id: 'u4', name: 'nn @n' });
    }
  });
});

describe('the keyword behind the trigger', () => {
  it.each([
    ['at the start', '@an|', 'an'],
    ['with a blank inside', 'hi @ann le|', 'ann le'],
    ['right behind Japanese', 'こんにちは@やま|', 'やま'],
    ['behind the wide sign of Japanese keyboards', '＠やま|', 'やま'],
    ['up to the caret', '@an|n', 'an'],
    ['right behind a mention', `${ANN}@ke|`, 'ke'],
    ['empty behind a bare trigger', 'hi @|', ''],
    ['none in a mail address', 'ann@ex|', undefined],
    ['none behind a blank', 'at @ 5|', undefined],
    ['none on the next line', '@an\nd|', undefined],
    ['none behind a mention', `${ANN} hello|`, undefined],
  ])('%s', (_why, marked, keyword) => {
    const { content, selection } = read(marked);
    expect(findKeyword(content, selection.start)?.keyword).toBe(keyword);
  });

  it.each([
    ['a blank follows', 'hi @an|', `hi ${ANN} `, 8],
    ['unless there is one', 'hi @an| you', `hi ${ANN} you`, 8],
    ['other mentions stay', `${ANN_TOO} @a| ${KEN}`, `${ANN_TOO} ${ANN} ${KEN}`, 10],
  ])('gives way to the chosen mention: %s', (_why, marked, after, caret) => {
    const { content, selection } = read(marked);
    const chosen = insertMention(content, selection.start, { id: 'u1', name: 'Ann' });
    expect([writeNote(chosen), chosen.caret]).toEqual([mentionToNote(after), caret]);
  });
});

it.each([
  ['an arrow key steps over it', 3, 4, 0],
  ['in both directions', 1, 0, 4],
  ['a tap near its end', 3, 9, 4],
  ['a tap near its start', 1, 9, 0],
])('the caret never stays inside a mention: %s', (_why, caret, previous, moved) => {
  const at = (place: number) => ({ start: place, end: place });
  expect(moveOutOfMention(readMentionText(`${ANN} hello`), at(caret), at(previous))).toBe(moved);
});
