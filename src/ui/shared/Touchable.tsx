import type { Ref } from 'react';
import { Pressable, type PressableProps, type StyleProp, type View, type ViewStyle } from 'react-native';
import { useTheme } from './theme/useTheme';

export interface TouchableProps extends Omit<PressableProps, 'style'> {
  ref?: Ref<View>;
  style?: StyleProp<ViewStyle>;
}

/** A pressable area with the app's touch feedback. Without a handler it is plain content, not a control. */
export const Touchable = ({ style, disabled, ...rest }: TouchableProps) => {
  const { colors } = useTheme();
  const isControl = !!(rest.onPress || rest.onLongPress);
  return (
    <Pressable
      accessibilityRole={isControl ? 'button' : undefined}
      focusable={isControl && !disabled}
      {...rest}
      disabled={disabled || !isControl}
      style={({ pressed }) => [style, pressed && { backgroundColor: colors.surfaceDisabled }]}
    />
  );
};
