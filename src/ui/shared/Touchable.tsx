import { type Ref, useImperativeHandle } from 'react';
import {
  Pressable,
  type PressableProps,
  type StyleProp,
  View,
  type ViewProps,
  type ViewStyle,
} from 'react-native';
import { useAimedPress } from './aimedPress';
import { useTheme } from './theme/useTheme';

export interface TouchableProps extends Omit<PressableProps, 'style'> {
  ref?: Ref<View>;
  style?: StyleProp<ViewStyle>;
}

const refuseTouch = () => false;

/**
 * A pressable area with the app's touch feedback. Without a handler and a role it is plain content: a control
 * that is off would tell screen readers that everything inside is off too.
 */
export const Touchable = ({ ref, style, disabled, ...rest }: TouchableProps) => {
  const { colors } = useTheme();
  const [control, press] = useAimedPress(rest.onPress, { name: rest.accessibilityLabel });
  useImperativeHandle(ref, () => control.current as View);
  const hasHandler = !!(rest.onPress || rest.onLongPress);
  if (!hasHandler && !rest.accessibilityRole) {
    return (
      <View
        accessible={!!rest.accessibilityLabel}
        // As a control that is off: else a test that presses it reaches a handler which was withheld from it.
        onStartShouldSetResponder={refuseTouch}
        {...(rest as ViewProps)}
        ref={control}
        style={style}
      />
    );
  }
  return (
    <Pressable
      accessibilityRole="button"
      focusable={hasHandler && !disabled}
      {...rest}
      ref={control}
      onPress={press}
      disabled={disabled || !hasHandler}
      style={({ pressed }) => [style, pressed && { backgroundColor: colors.surfaceDisabled }]}
    />
  );
};
