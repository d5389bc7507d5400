/*
 * Lays out a search icon, a text input, a busy indicator or clear button, and an optional slot at
 * the right. The input holds the text itself. The bar only remembers whether it is empty, which it
 * learns from `onShownTextChange`, and that decides whether the clear button shows.
 */
import { type ReactNode, useRef, useState } from 'react';
import { type StyleProp, StyleSheet, View, type ViewStyle } from 'react-native';
import { useIntl } from '@/i18n/useIntl';
import { IconButton } from '../buttons/IconButton';
import { ActivityIndicator } from '../feedback/ActivityIndicator';
import { TlWebIcon } from '../icon/TlWebIcon';
import { BottomSheetTextInput } from '../sheet/BottomSheetTextInput';
import { useTheme } from '../theme/useTheme';
import type { PlainTextInputProps, TextInputHandle } from './PlainTextInput';

export interface PaperSearchbarProps extends Omit<PlainTextInputProps, 'style' | 'ref'> {
  loading?: boolean;
  right?: (props: { color: string }) => ReactNode;
  style?: StyleProp<ViewStyle>;
}

/** A search bar that reports every change of its text. */
export const PaperSearchbar = ({
  loading,
  right,
  style,
  onShownTextChange,
  ...rest
}: PaperSearchbarProps) => {
  const { colors } = useTheme();
  const intl = useIntl();
  const input = useRef<TextInputHandle>(null);
  // Covers the time before the first report: a `value` of "abc" starts with `false`, so the clear
  // button is there at once.
  const [isEmpty, setIsEmpty] = useState(!rest.value);
  const clear = () => {
    input.current?.clear();
    // Clearing through the handle is not reported by `onChangeText`, so the owner is told here;
    // otherwise it would go on searching for the old text.
    rest.onChangeText?.('');
    input.current?.focus();
  };
  return (
    <View style={[styles.bar, { backgroundColor: colors.surfaceContainerHigh }, style]}>
      <TlWebIcon name="search" color={colors.onSurfaceVariant} />
      <BottomSheetTextInput
        returnKeyType="search"
        autoCorrect={false}
        {...rest}
        ref={input}
        onShownTextChange={(text) => {
          // Hears of written texts as well as typed ones, so the button also goes away after
          // `clear`.
          setIsEmpty(text === '');
          onShownTextChange?.(text);
        }}
        style={styles.input}
      />
      {loading && <ActivityIndicator size={20} style={styles.busy} />}
      {!isEmpty && !loading && (
        <IconButton
          icon="close"
          size={20}
          accessibilityLabel={intl.formatMessage({ id: 'user-like-select.clearSearch' })}
          onPress={clear}
        />
      )}
      {right?.({ color: colors.onSurfaceVariant })}
    </View>
  );
};

const styles = StyleSheet.create({
  bar: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: 12,
    minHeight: 48,
    paddingLeft: 16,
    paddingRight: 4,
    borderRadius: 24,
  },
  input: { flex: 1, minWidth: 0 },
  busy: { marginRight: 12 },
});
