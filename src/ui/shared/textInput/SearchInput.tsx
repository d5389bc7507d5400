/*
 * Draws a bordered row with a search icon, a text input and a clear button. The text stays in the
 * input and the owner follows it through `onChangeText`. Focus is tracked here just to colour the
 * border.
 */
import { useRef, useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { useIntl } from '@/i18n/useIntl';
import { IconButton } from '../buttons/IconButton';
import { deepMemo } from '../deepMemo';
import { TlWebIcon } from '../icon/TlWebIcon';
import { BottomSheetTextInput } from '../sheet/BottomSheetTextInput';
import { useTheme } from '../theme/useTheme';
import type { PlainTextInputProps, TextInputHandle } from './PlainTextInput';

/**
 * There is no `value` to steer the text from outside, nor a `ref`, which the clear button needs
 * for itself.
 */
export type SearchInputProps = Omit<PlainTextInputProps, 'value' | 'ref'>;

/** The search field inside sheets. It keeps its own text. */
export const SearchInput = deepMemo(({ onChangeText, style, ...rest }: SearchInputProps) => {
  const { colors } = useTheme();
  const intl = useIntl();
  const input = useRef<TextInputHandle>(null);
  const [isFocused, setIsFocused] = useState(false);
  const clear = () => {
    input.current?.clear();
    // The handle's `clear` does not call `onChangeText`, so without this line the owner would keep
    // filtering by the old text. The button is shown for an empty field too, and then reports an
    // empty text again.
    onChangeText?.('');
  };
  return (
    <View style={[styles.row, { borderColor: isFocused ? colors.primary : colors.onSurfaceVariant }]}>
      <TlWebIcon
        name="search"
        size={20}
        color={colors.onSurfaceVariant}
        accessibilityLabel={intl.formatMessage({ id: 'user-like-select.searchLabel' })}
      />
      <BottomSheetTextInput
        autoCorrect={false}
        returnKeyType="search"
        accessibilityLabel={rest.placeholder ?? intl.formatMessage({ id: 'user-like-select.searchLabel' })}
        {...rest}
        ref={input}
        onFocus={(event) => {
          // These handlers replace the ones spread from `rest`, so they have to call the caller's
          // themselves.
          setIsFocused(true);
          rest.onFocus?.(event);
        }}
        onBlur={(event) => {
          setIsFocused(false);
          rest.onBlur?.(event);
        }}
        onChangeText={onChangeText}
        style={[styles.input, style]}
      />
      <IconButton
        icon="close"
        size={20}
        accessibilityLabel={intl.formatMessage({ id: 'user-like-select.clearSearch' })}
        onPress={clear}
      />
    </View>
  );
});

/**
 * `minWidth: 0` lets the input become narrower than its content, which keeps the clear button
 * inside the row.
 */
const styles = StyleSheet.create({
  row: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: 8,
    paddingLeft: 12,
    borderWidth: 1,
    borderRadius: 4,
  },
  input: { flex: 1, minWidth: 0 },
});
