import { type RefObject, useEffect, useImperativeHandle, useRef, useState } from 'react';
import { StyleSheet, TextInput } from 'react-native';
import type { WritableTextInputProps } from './WritableTextInput';

const getElement = (input: RefObject<TextInput | null>) =>
  input.current as unknown as HTMLInputElement | null;

/** See the phones' file. A browser's input can be written to directly, and tells when someone composes. */
export const WritableTextInput = ({
  ref,
  firstText,
  onComposed,
  submitBehavior,
  style,
  ...rest
}: WritableTextInputProps) => {
  const input = useRef<TextInput>(null);
  const isComposing = useRef(false);
  const reportComposed = useRef(onComposed);
  reportComposed.current = onComposed;
  const [defaultText] = useState(firstText);
  useEffect(() => {
    const element = getElement(input);
    const start = () => {
      isComposing.current = true;
    };
    const end = () => {
      isComposing.current = false;
      reportComposed.current?.();
    };
    element?.addEventListener('compositionstart', start);
    element?.addEventListener('compositionend', end);
    return () => {
      element?.removeEventListener('compositionstart', start);
      element?.removeEventListener('compositionend', end);
    };
  }, []);
  useImperativeHandle(ref, () => ({
    focus: () => input.current?.focus(),
    blur: () => input.current?.blur(),
    isFocused: () => document.activeElement === getElement(input),
    setSelection: (start, end) => getElement(input)?.setSelectionRange(start, end),
    writeText: (text, caret) => {
      const element = getElement(input);
      if (!element) return;
      element.value = text;
      if (caret !== undefined) element.setSelectionRange(caret, caret);
    },
    isComposing: () => isComposing.current,
  }));
  return (
    <TextInput
      {...rest}
      // The browser's toolkit knows the older name alone. Without it, Return takes the focus away.
      blurOnSubmit={submitBehavior && submitBehavior === 'blurAndSubmit'}
      ref={input}
      style={[style, !rest.multiline && styles.line]}
      defaultValue={defaultText}
    />
  );
};

// A browser cuts a line at its width in the middle of a letter, and at its height through the feet of Japanese ones.
const styles = StyleSheet.create({ line: { textOverflow: 'ellipsis', lineHeight: 'normal' } as object });
