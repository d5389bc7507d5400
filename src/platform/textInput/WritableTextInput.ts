import type { Ref } from 'react';
import type { TextInputProps } from 'react-native';

export interface WritableTextInputHandle {
  focus(): void;
  blur(): void;
  isFocused(): boolean;
  setSelection(start: number, end: number): void;
  /**
   * Replaces the whole text. It is not reported: the caller knows it. Without a place, the caret stays as far from the
   * end as it was on phones, and goes to the end in browsers.
   */
  writeText(text: string, caret?: number): void;
  /** Whether a composing keyboard holds characters that are not yet fixed. */
  isComposing(): boolean;
}

export interface WritableTextInputProps extends Omit<TextInputProps, 'value' | 'defaultValue' | 'maxLength'> {
  ref?: Ref<WritableTextInputHandle>;
  /** Read once, when the input is first shown. */
  firstText: string;
  /** The characters that were being composed are fixed now. */
  onComposed?: () => void;
}
