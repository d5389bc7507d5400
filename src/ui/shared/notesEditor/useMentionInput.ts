import { useEffect, useRef, useState } from 'react';
import type { TextInputProps, TextInputSelectionChangeEvent } from 'react-native';
import type { TextInputHandle } from '../textInput/PlainTextInput';
import { TextEcho } from '../textInput/TextEcho';
import { type MentionCandidates, notesToMention } from './mentionMarkup';
import {
  adoptMentions,
  applyTyping,
  findKeyword,
  insertMention,
  type MentionText,
  moveOutOfMention,
  readMentionText,
  type Selection,
  writeNote,
} from './mentionText';

interface Options extends MentionCandidates {
  /** Stored form, as everything that leaves through `onChangeText`. */
  value?: string;
  onChangeText?: (text: string) => void;
}

/** Mentions that stand as bare ids because their names came later. Those shown already keep their names. */
const nameMentions = (content: MentionText, { users, groups = [] }: MentionCandidates) => {
  if (!content.text.includes('{')) return undefined;
  const shown = content.mentions.map(({ id, name }) => ({ id, name }));
  const named = readMentionText(notesToMention(writeNote(content), { users: [], groups: shown }));
  const all = readMentionText(notesToMention(writeNote(content), { users, groups: [...groups, ...shown] }));
  return all.mentions.length > named.mentions.length ? all : undefined;
};

/**
 * Drives a text input that shows plain text, with the mentions kept beside it. The input is written to only
 * when a mention comes or goes as a whole, or when its owner hands in another text.
 */
export const useMentionInput = ({ value = '', onChangeText, users, groups }: Options) => {
  const input = useRef<TextInputHandle>(null);
  const [content, setContent] = useState(() => readMentionText(notesToMention(value, { users, groups })));
  const [firstText] = useState(content.text);
  const [echo] = useState(() => new TextEcho(value));
  const [keyword, setKeyword] = useState<string>();
  const latest = useRef({ content, selection: { start: content.text.length, end: content.text.length } });
  const seen = useRef(new Map<string, string>()).current;
  const wasRefused = useRef(false);

  const keep = (next: MentionText, selection: Selection) => {
    for (const { name, id } of [...latest.current.content.mentions, ...next.mentions]) seen.set(name, id);
    latest.current = { content: next, selection };
    setContent(next);
    setKeyword(selection.start === selection.end ? findKeyword(next, selection.end)?.keyword : undefined);
  };
  const report = () => {
    const note = writeNote(latest.current.content);
    echo.report(note);
    onChangeText?.(note);
  };
  const write = (next: MentionText, caret: number) => {
    input.current?.setText(next.text, caret);
    keep(next, { start: caret, end: caret });
  };

  // biome-ignore lint/correctness/useExhaustiveDependencies: only another text or other names ask for this
  useEffect(() => {
    const current = latest.current.content;
    const isNew = echo.isNew(value);
    const next = isNew
      ? readMentionText(notesToMention(value, { users, groups }))
      : nameMentions(current, { users, groups });
    if (!next) return;
    if (input.current?.isComposing()) {
      wasRefused.current = isNew;
      return;
    }
    if (isNew) echo.write(value);
    const behindCaret = isNew ? 0 : current.text.length - latest.current.selection.end;
    write(next, Math.max(0, next.text.length - behindCaret));
  }, [value, users, groups, echo]);

  const handleChangeText = (typed: string) => {
    const { content: before, selection } = latest.current;
    const isComposing = !!input.current?.isComposing();
    const { caret, from, ...changed } = applyTyping(before, typed, selection, !isComposing);
    const next = caret - from > 1 ? adoptMentions(changed, { start: from, end: caret }, seen) : changed;
    if (next.text === typed) keep(next, { start: caret, end: caret });
    else write(next, caret);
    report();
  };

  const handleSelectionChange = ({ nativeEvent: { selection } }: TextInputSelectionChangeEvent) => {
    const { content: current, selection: previous } = latest.current;
    const caret = input.current?.isComposing()
      ? selection.start
      : moveOutOfMention(current, selection, previous);
    if (caret === selection.start) keep(current, selection);
    else {
      input.current?.setSelection(caret, caret);
      keep(current, { start: caret, end: caret });
    }
  };

  const handleComposed = () => {
    // What was typed stands; the owner, who wanted another text, has to know.
    if (wasRefused.current) report();
    wasRefused.current = false;
  };

  const select = (chosen: { id: string; name?: string }) => {
    const { content: current, selection } = latest.current;
    const { caret, ...next } = insertMention(current, selection.end, chosen);
    write(next, caret);
    input.current?.focus();
    report();
  };

  return {
    content,
    /** What is being typed behind the trigger; nothing while no mention is typed. */
    keyword,
    onSelect: select,
    inputProps: {
      ref: input,
      value: firstText,
      onChangeText: handleChangeText,
      onSelectionChange: handleSelectionChange,
      onComposed: handleComposed,
    } satisfies TextInputProps & Record<string, unknown>,
  };
};
