import type { ComponentProps, RefObject } from 'react';
import { StyleSheet, type View } from 'react-native';
import { Button as PaperButton } from 'react-native-paper';
import { useAimedPress } from '../aimedPress';
import { type IconSlot, renderIconSlot } from '../icon/IconSlot';
import { MAX_FONT_SIZE_MULTIPLIER } from '../theme/textScale';

export type ButtonProps = Omit<ComponentProps<typeof PaperButton>, 'icon' | 'children'> & {
  icon?: IconSlot;
  /** The label; a button that shows only an icon needs an `accessibilityLabel`. */
  children?: React.ReactNode;
  /** For how long it takes no finger once it has come. */
  unseenMs?: number;
};

export const Button = ({
  icon,
  contentStyle,
  labelStyle,
  style,
  children,
  onPress,
  unseenMs,
  ...rest
}: ButtonProps) => {
  const name = typeof children === 'string' ? children : rest.accessibilityLabel;
  const [control, press] = useAimedPress(onPress, { name, unseenMs });
  return (
    <PaperButton
      maxFontSizeMultiplier={MAX_FONT_SIZE_MULTIPLIER}
      {...rest}
      touchableRef={control as RefObject<View>}
      onPress={press}
      icon={icon ? (props) => renderIconSlot(icon, props) : undefined}
      style={[styles.button, style]}
      contentStyle={[styles.content, contentStyle]}
      labelStyle={[styles.label, labelStyle]}
    >
      {children}
    </PaperButton>
  );
};

const styles = StyleSheet.create({
  button: { borderRadius: 23, minWidth: 48, maxWidth: '100%' },
  content: { minHeight: 44 },
  // A long label ends within the button.
  label: { flexShrink: 1 },
});
