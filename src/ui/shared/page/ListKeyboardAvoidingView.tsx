import { KeyboardAvoidingView, type KeyboardAvoidingViewProps, StyleSheet } from 'react-native';
import { useSafeAreaInsets } from '@/platform/safeArea';
import { deepMemo } from '../deepMemo';

/** The page of a list with an editor under it, above the keyboard. The editor itself keeps the bottom inset free. */
export const ListKeyboardAvoidingView = deepMemo(({ style, ...rest }: KeyboardAvoidingViewProps) => {
  const { bottom, left, right } = useSafeAreaInsets();
  return (
    <KeyboardAvoidingView
      behavior="padding"
      keyboardVerticalOffset={-bottom}
      {...rest}
      style={[styles.fill, { paddingLeft: left, paddingRight: right }, style]}
    />
  );
});

const styles = StyleSheet.create({ fill: { flex: 1 } });
