import {
  type ComponentProps,
  isValidElement,
  type ReactNode,
  type Ref,
  useImperativeHandle,
  useRef,
  useState,
} from 'react';
import { Text as NativeText, StyleSheet } from 'react-native';
import { TextInput as PaperInput } from 'react-native-paper';
import { TOUCH_TARGET } from '../buttons/IconButton';
import { type IconSlot, renderIconSlot } from '../icon/IconSlot';
import { useIsDecorationQuiet } from '../QuietDecoration';
import { MAX_FONT_SIZE_MULTIPLIER, useTextScale } from '../theme/textScale';
import { useTheme } from '../theme/useTheme';
import { PlainTextInput, type TextInputHandle } from './PlainTextInput';

export interface PaperTextInputProps
  extends Omit<ComponentProps<typeof PaperInput>, 'ref' | 'defaultValue' | 'render' | 'theme'> {
  ref?: Ref<TextInputHandle>;
  /** Marks a longer text as wrong. It is never cut: the caller holds back what it would send. */
  maxLength?: number;
  onChangeText?: (text: string) => void;
}

type FieldIconProps = Omit<ComponentProps<typeof PaperInput.Icon>, 'icon'> & { icon: IconSlot };

/** Says which icon a field shows. The toolkit draws none but its own component there. */
const FieldIcon = (_props: FieldIconProps) => null;

const toToolkitIcon = (adornment: ReactNode) => {
  if (!isValidElement<FieldIconProps>(adornment) || adornment.type !== FieldIcon) return adornment;
  const { icon, ...rest } = adornment.props;
  return (
    <PaperInput.Icon
      {...rest}
      icon={(props) => renderIconSlot(icon, props)}
      style={[styles.icon, rest.style]}
    />
  );
};

/** The text-field look around the app's text input: floating label, outline or underline, icons. */
const PaperTextInputRoot = ({
  ref,
  value,
  label,
  maxLength,
  error,
  onChangeText,
  accessibilityLabel,
  left,
  right,
  style,
  ...rest
}: PaperTextInputProps) => {
  const { colors, fonts } = useTheme();
  const textScale = useTextScale();
  const isDecorationQuiet = useIsDecorationQuiet();
  // A filled field has its label above the text; that of an outlined one stands on the line.
  const minHeight = rest.mode === 'outlined' ? 56 : 32 + 24 * textScale;
  const input = useRef<TextInputHandle>(null);
  useImperativeHandle(ref, () => input.current as TextInputHandle);
  const shownText = useRef(value ?? '');
  const isTooLong = (text: string) => maxLength !== undefined && text.length > maxLength;
  const [, drawAgain] = useState('');
  const handleShownText = (text: string) => {
    shownText.current = text;
    // Nothing else of the text is seen outside of the input: other letters need no drawing.
    drawAgain(`${text === ''} ${isTooLong(text)}`);
  };
  const name = accessibilityLabel ?? (typeof label === 'string' ? label : rest.placeholder);
  const isWrong = error || isTooLong(shownText.current);
  return (
    <PaperInput
      placeholderTextColor={colors.onSurfaceVariant}
      maxFontSizeMultiplier={MAX_FONT_SIZE_MULTIPLIER}
      {...rest}
      left={toToolkitIcon(left)}
      right={toToolkitIcon(right)}
      // The toolkit draws it twice; the input itself has the name.
      label={
        typeof label === 'string' && label ? (
          <NativeText aria-hidden={isDecorationQuiet}>{label}</NativeText>
        ) : (
          label
        )
      }
      // Its label only needs to know whether there is a text; it would move the label anew for each letter.
      value={shownText.current && 'text'}
      error={isWrong}
      style={[{ minHeight, fontSize: fonts.bodyLarge.fontSize }, style]}
      render={({ ref: toolkitRef, value: _text, onChangeText: _toolkitHandler, ...props }) => (
        <PlainTextInput
          {...props}
          ref={(handle) => {
            input.current = handle;
            if (typeof toolkitRef === 'function') toolkitRef(handle as never);
          }}
          value={value}
          accessibilityLabel={name}
          aria-invalid={isWrong || undefined}
          onChangeText={onChangeText}
          onShownTextChange={handleShownText}
        />
      )}
    />
  );
};

export const PaperTextInput = Object.assign(PaperTextInputRoot, { Icon: FieldIcon, Affix: PaperInput.Affix });

const styles = StyleSheet.create({ icon: { width: TOUCH_TARGET, height: TOUCH_TARGET } });
