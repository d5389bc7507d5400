import { StyleSheet, View, type ViewProps } from 'react-native';
import { deepMemo } from '../deepMemo';
import { TlWebIcon } from '../icon/TlWebIcon';
import { Text } from '../Text';
import { Touchable } from '../Touchable';

interface Props extends ViewProps {
  iconName: string;
  label: string;
  onPress?: () => void;
}

const doNothing = () => {};

/** What a swiped row uncovers. */
export const SwipeAction = deepMemo(
  ({ iconName, label, onPress = doNothing, accessibilityLabel, style, ...rest }: Props) => (
    <Touchable onPress={onPress} accessibilityLabel={accessibilityLabel} style={styles.touchable}>
      {({ pressed }) => (
        // The caller's colour would hide the usual feedback.
        <View {...rest} style={[styles.column, style, pressed && styles.pressed]}>
          <TlWebIcon name={iconName} />
          <Text variant="bodySmall">{label}</Text>
        </View>
      )}
    </Touchable>
  ),
);

const styles = StyleSheet.create({
  touchable: { height: '100%' },
  column: { flex: 1, minWidth: 88, alignItems: 'center', justifyContent: 'center', paddingHorizontal: 12 },
  pressed: { opacity: 0.7 },
});
