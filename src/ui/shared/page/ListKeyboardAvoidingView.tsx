import { KeyboardAvoidingView, type KeyboardAvoidingViewProps, StyleSheet } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';
import { deepMemo } from '../deepMemo';

/** Keeps a list and the editor under it above the keyboard. The editor itself keeps the bottom inset free. */
export const ListKeyboardAvoidingView = deepMemo(({ style, ...rest }: KeyboardAvoidingViewProps) => {
  const { bottom } = useSafeAreaInsets();
  return (
    <KeyboardAvoidingView
      behavior="padding"
      keyboardVerticalOffset={-bottom}
      {...rest}
      style={[styles.fill, style]}
    />
  );
});

const styles = StyleSheet.create({ fill: { flex: 1 } });
