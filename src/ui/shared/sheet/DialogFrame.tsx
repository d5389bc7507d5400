import { StyleSheet, View, type ViewProps } from 'react-native';
import { useDialogFocus } from './useDialogFocus';

/** What screen readers take for a dialog. Mounted only while it is shown. */
export const DialogFrame = ({ style, isOpen = true, ...rest }: ViewProps & { isOpen?: boolean }) => (
  <View {...rest} ref={useDialogFocus()} role="dialog" aria-modal={isOpen} style={[styles.frame, style]} />
);

// A browser draws its own kind of frame in any width: it takes the focus, but nobody chose it.
const styles = StyleSheet.create({ frame: { flexShrink: 1, outlineWidth: 0, outlineStyle: 'solid' } });
