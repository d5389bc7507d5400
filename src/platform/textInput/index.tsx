import { useCallback, useEffect, useImperativeHandle, useRef, useState } from 'react';
import { AppState, StyleSheet, TextInput } from 'react-native';
import type { WritableTextInputProps } from './WritableTextInput';

interface Written {
  text: string;
  caret?: number;
  isFresh: boolean;
}

/**
 * A text input that keeps its own text and is written to only through its reference. Setting the text of a
 * native input while someone types on a composing keyboard loses characters.
 */
export const WritableTextInput = ({
  ref,
  firstText,
  onChangeText,
  onBlur,
  onComposed: _phonesDoNotTell,
  ...rest
}: WritableTextInputProps) => {
  const input = useRef<TextInput>(null);
  // The toolkit's stand-in for tests has no such function.
  const setSelection = useCallback(
    (start: number, end: number) => input.current?.setSelection?.(start, end),
    [],
  );
  const shownText = useRef(firstText);
  // The toolkit writes a `value` that differs from the native text. It is there only until the next change,
  // and the default text stays equal to it, so that nothing is set again while someone types.
  const [written, setWritten] = useState<Written>({ text: firstText, isFresh: false });
  // Only once the native text is there does the caret have its place in it.
  useEffect(() => {
    if (written.caret !== undefined) setSelection(written.caret, written.caret);
  }, [setSelection, written]);

  // When its looks change, a native input takes the default text again: from then on it has to be what was typed.
  const looks = JSON.stringify([StyleSheet.flatten(rest.style), rest.maxFontSizeMultiplier]);
  const [shownLooks, setShownLooks] = useState(looks);
  if (looks !== shownLooks) {
    setShownLooks(looks);
    setWritten(({ isFresh }) => ({ text: shownText.current, isFresh }));
  }
  // The text size of the device changes without a word to the app, but never while someone types here.
  const keepTyped = () => {
    if (shownText.current !== written.text) setWritten({ text: shownText.current, isFresh: false });
  };
  const latestKeepTyped = useRef(keepTyped);
  latestKeepTyped.current = keepTyped;
  useEffect(() => {
    const listener = AppState.addEventListener('change', () => latestKeepTyped.current());
    return () => listener.remove();
  }, []);

  useImperativeHandle(ref, () => ({
    focus: () => input.current?.focus(),
    blur: () => input.current?.blur(),
    isFocused: () => input.current?.isFocused() ?? false,
    setSelection,
    writeText: (text, caret) => {
      shownText.current = text;
      setWritten({ text, caret, isFresh: true });
    },
    isComposing: () => false,
  }));
  const handleChangeText = (text: string) => {
    shownText.current = text;
    if (written.isFresh) setWritten({ text: written.text, isFresh: false });
    onChangeText?.(text);
  };
  return (
    <TextInput
      {...rest}
      ref={input}
      defaultValue={written.text}
      value={written.isFresh ? written.text : undefined}
      onChangeText={handleChangeText}
      onBlur={(event) => {
        keepTyped();
        onBlur?.(event);
      }}
    />
  );
};
