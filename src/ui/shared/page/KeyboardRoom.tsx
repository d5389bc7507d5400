import type { PropsWithChildren } from 'react';
import { KeyboardAvoidingView, Platform, StyleSheet } from 'react-native';

/** Between the keyboard and the field that is written in. */
const ROOM_BELOW_FIELD = 16;

/** Keeps the fields of a page above the keyboard. On an iPhone each list makes room for it by itself. */
export const KeyboardRoom = ({ children }: PropsWithChildren) => (
  <KeyboardAvoidingView
    behavior="padding"
    enabled={Platform.OS !== 'ios'}
    keyboardVerticalOffset={ROOM_BELOW_FIELD}
    style={styles.page}
  >
    {children}
  </KeyboardAvoidingView>
);

const styles = StyleSheet.create({ page: { flex: 1 } });
