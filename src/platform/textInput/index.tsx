import { useEffect, useImperativeHandle, useRef, useState } from 'react';
import { TextInput } from 'react-native';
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
  onComposed: _phonesDoNotTell,
  ...rest
}: WritableTextInputProps) => {
  const input = useRef<TextInput>(null);
  // The toolkit writes a `value` that differs from the native text. It is there only until the next change,
  // and the default text stays equal to it, so that nothing is set again while someone types.
  const [written, setWritten] = useState<Written>({ text: firstText, isFresh: false });
  // Only once the native text is there does the caret have its place in it.
  useEffect(() => {
    if (written.caret !== undefined) input.current?.setSelection(written.caret, written.caret);
  }, [written]);
  useImperativeHandle(ref, () => ({
    focus: () => input.current?.focus(),
    blur: () => input.current?.blur(),
    isFocused: () => input.current?.isFocused() ?? false,
    setSelection: (start, end) => input.current?.setSelection(start, end),
    writeText: (text, caret) => setWritten({ text, caret, isFresh: true }),
    isComposing: () => false,
  }));
  const handleChangeText = (text: string) => {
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
    />
  );
};
