import { type Ref, useEffect, useImperativeHandle, useRef, useState } from 'react';
import type { TextInputProps } from 'react-native';
import { WritableTextInput } from '@/platform/textInput';
import type { WritableTextInputHandle } from '@/platform/textInput/WritableTextInput';
import { noteTyping } from '@/platform/touches';
import { arePropsDeepEqual } from '../deepMemo';
import { useSheetKeyboard } from '../sheet/useSheetKeyboard';
import { MAX_FONT_SIZE_MULTIPLIER } from '../theme/textScale';
import { noteFocus } from './focusedInput';
import { TextEcho } from './TextEcho';

export interface TextInputHandle extends Omit<WritableTextInputHandle, 'writeText'> {
  /** Replaces the whole text, also while someone types. It is not reported through `onChangeText`. */
  setText(text: string, caret?: number): void;
  clear(): void;
  getText(): string;
}

export interface PlainTextInputProps extends Omit<TextInputProps, 'defaultValue' | 'maxLength'> {
  ref?: Ref<TextInputHandle>;
  /**
   * The first text. A later one is written only when it is not what the input reported itself, and never
   * while someone composes. Limits are counted by the caller: a native limit would cut Japanese words.
   */
  value?: string;
  /** Each text that stands in the input, typed or written. */
  onShownTextChange?: (text: string) => void;
  /** What was being composed is fixed now. */
  onComposed?: () => void;
}

/** The one text input that every field, form and editor of the app is built on. */
export const PlainTextInput = ({
  ref,
  value,
  onChangeText,
  onShownTextChange,
  onComposed,
  style,
  onFocus,
  onBlur,
  autoFocus = false,
  ...rest
}: PlainTextInputProps) => {
  const input = useRef<WritableTextInputHandle>(null);
  const [echo] = useState(() => new TextEcho(value ?? ''));
  const wasRefused = useRef(false);
  const [startsFocused] = useState(autoFocus);
  const shownStyle = useRef(style);
  // A native input that is given an equal but new style sets its text again.
  if (!arePropsDeepEqual(shownStyle.current, style)) shownStyle.current = style;
  const keyboard = useSheetKeyboard({
    onFocus: (event) => {
      noteFocus(input.current);
      onFocus?.(event);
    },
    onBlur,
  });

  const setText = (text: string, caret?: number) => {
    echo.write(text);
    input.current?.writeText(text, caret);
    onShownTextChange?.(text);
  };

  useEffect(() => {
    if (!startsFocused) return;
    // The member goes on behind what is there.
    const end = echo.text.length;
    input.current?.focus();
    input.current?.setSelection(end, end);
  }, [echo, startsFocused]);

  // Only a change of `value` asks for a new text.
  // biome-ignore lint/correctness/useExhaustiveDependencies: setText is made anew on each render
  useEffect(() => {
    if (value === undefined || !echo.isNew(value)) return;
    if (input.current?.isComposing()) wasRefused.current = true;
    else setText(value);
  }, [value, echo]);

  useImperativeHandle(ref, () => ({
    focus: () => input.current?.focus(),
    blur: () => input.current?.blur(),
    isFocused: () => input.current?.isFocused() ?? false,
    setSelection: (start, end) => input.current?.setSelection(start, end),
    isComposing: () => input.current?.isComposing() ?? false,
    clear: () => setText(''),
    getText: () => echo.text,
    setText,
  }));

  const handleChangeText = (text: string) => {
    noteTyping();
    echo.report(text);
    onShownTextChange?.(text);
    onChangeText?.(text);
  };

  const handleComposed = () => {
    onComposed?.();
    if (!wasRefused.current) return;
    // What was typed stands; the owner, who wanted another text, has to know.
    wasRefused.current = false;
    handleChangeText(echo.text);
  };

  return (
    <WritableTextInput
      maxFontSizeMultiplier={MAX_FONT_SIZE_MULTIPLIER}
      {...rest}
      {...keyboard}
      autoFocus={startsFocused}
      ref={input}
      firstText={echo.text}
      style={shownStyle.current}
      onChangeText={handleChangeText}
      onComposed={handleComposed}
    />
  );
};
