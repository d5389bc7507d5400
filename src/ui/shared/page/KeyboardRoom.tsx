import type { PropsWithChildren } from 'react';
import { KeyboardAvoidingView, Platform, StyleSheet } from 'react-native';

/** Between the keyboard and the field that is written in. */
const ROOM_BELOW_FIELD = 16;

interface Props {
  /** How far down its parent begins, where a header of the system's own stands above. */
  top?: number;
}

/** Keeps the fields of a page above the keyboard. On an iPhone each list makes room for it by itself. */
export const KeyboardRoom = ({ top = 0, children }: PropsWithChildren<Props>) => (
  <KeyboardAvoidingView
    behavior="padding"
    enabled={Platform.OS !== 'ios'}
    keyboardVerticalOffset={top + ROOM_BELOW_FIELD}
    style={styles.page}
  >
    {children}
  </KeyboardAvoidingView>
);

const styles = StyleSheet.create({ page: { flex: 1 } });
