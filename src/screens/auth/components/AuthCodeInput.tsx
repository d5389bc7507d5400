import { useEffect, useRef, useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { useIntl } from '@/i18n/useIntl';
import { deepMemo } from '@/ui/shared/deepMemo';
import { PaperTextInput } from '@/ui/shared/textInput/PaperTextInput';
import type { TextInputHandle } from '@/ui/shared/textInput/PlainTextInput';

export const AUTH_INPUT_DEFAULT_CHARACTER_COUNT = 6;

interface Props {
  count?: number;
  value?: string | null;
  onChange?: (code: string) => void;
  /** Enter was pressed. */
  onSubmit?: () => void;
  disabled?: boolean;
}

const toBoxes = (code: string, count: number) =>
  Array.from({ length: count }, (_, index) => code[index] ?? '');

/** A code of digits, one box for each. A whole code can be pasted, however it is written. */
export const AuthCodeInput = deepMemo(
  ({ count = AUTH_INPUT_DEFAULT_CHARACTER_COUNT, onChange, onSubmit, disabled = false, ...given }: Props) => {
    const value = given.value ?? '';
    const { formatMessage } = useIntl();
    const [boxes, setBoxes] = useState(() => toBoxes(value, count));
    const inputs = useRef<(TextInputHandle | null)[]>([]);
    const reported = useRef(value);

    useEffect(() => setBoxes(toBoxes(value, count)), [value, count]);

    const firstEmpty = boxes.indexOf('');
    const next = firstEmpty < 0 ? boxes.length - 1 : firstEmpty;

    // biome-ignore lint/correctness/useExhaustiveDependencies: each entry makes new boxes, also one that changes no digit
    useEffect(() => {
      boxes.forEach((digit, index) => {
        const input = inputs.current[index];
        if (input && input.getText() !== digit) input.setText(digit);
      });
      const code = boxes.join('');
      if (code !== reported.current) {
        reported.current = code;
        onChange?.(code);
      }
      if (!disabled) inputs.current[next]?.focus();
    }, [boxes, disabled]);

    const enter = (text: string, index: number) => {
      const digits = text
        .normalize('NFKC')
        .replace(/\D/g, '')
        .slice(0, count - index);
      const entered = digits ? [...digits] : [''];
      setBoxes((shown) => [...shown.slice(0, index), ...entered, ...shown.slice(index + entered.length)]);
    };

    return (
      <View style={styles.row}>
        {boxes.map((digit, index) => (
          <PaperTextInput
            // biome-ignore lint/suspicious/noArrayIndexKey: a box is its place
            key={index}
            ref={(input) => {
              inputs.current[index] = input;
            }}
            mode="outlined"
            accessibilityLabel={`${formatMessage({ id: 'tfaDialog.title' })} ${index + 1}/${count}`}
            keyboardType="number-pad"
            autoComplete="one-time-code"
            textContentType="oneTimeCode"
            disabled={disabled}
            onChangeText={(text) => enter(text, index)}
            onKeyPress={({ nativeEvent }) => {
              if (nativeEvent.key === 'Backspace' && !digit && index > 0) enter('', index - 1);
            }}
            submitBehavior="submit"
            onSubmitEditing={onSubmit}
            onFocus={() => {
              if (index !== next) inputs.current[next]?.focus();
            }}
            style={styles.box}
            contentStyle={styles.digit}
          />
        ))}
      </View>
    );
  },
);

const styles = StyleSheet.create({
  row: { flexDirection: 'row', gap: 8 },
  box: { flex: 1, minWidth: 0 },
  // The toolkit sets each of these by itself, for much wider fields.
  digit: { paddingHorizontal: 0, paddingLeft: 0, paddingRight: 0, minWidth: 0, textAlign: 'center' },
});
