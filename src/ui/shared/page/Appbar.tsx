import { memo, type ReactNode } from 'react';
import {
  type StyleProp,
  StyleSheet,
  useWindowDimensions,
  View,
  type ViewProps,
  type ViewStyle,
} from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';
import { IconButton, type IconButtonProps } from '../buttons/IconButton';
import { deepMemo } from '../deepMemo';
import { Text } from '../Text';
import { useTheme } from '../theme/useTheme';

export const APPBAR_HEIGHT = 64;

interface HeaderProps extends ViewProps {
  elevated?: boolean;
  children?: ReactNode;
}

const Bar = ({ elevated, style, children, ...rest }: HeaderProps) => {
  const { colors } = useTheme();
  return (
    <View
      {...rest}
      style={[styles.bar, { backgroundColor: elevated ? colors.surface2 : colors.surface }, style]}
    >
      {children}
    </View>
  );
};

/** The bar at the top of a page, clear of the device's edges. */
const Header = memo(({ elevated, style, children, ...rest }: HeaderProps) => {
  const { colors } = useTheme();
  const { top, left, right } = useSafeAreaInsets();
  return (
    <View
      {...rest}
      style={[
        { backgroundColor: elevated ? colors.surface2 : colors.surface },
        { paddingTop: top, paddingLeft: left, paddingRight: right },
        style,
      ]}
    >
      <View style={styles.bar}>{children}</View>
    </View>
  );
});

interface ContentProps {
  title?: ReactNode;
  style?: StyleProp<ViewStyle>;
}

/** On the smallest phones, and on others with enlarged display, a title beside a button would break in a word. */
const NARROW = 340;

const Content = memo(({ title, style }: ContentProps) => {
  const isNarrow = useWindowDimensions().width < NARROW;
  return (
    <View style={[styles.content, style]}>
      {typeof title === 'string' && title !== '' ? (
        <Text variant={isNarrow ? 'titleMedium' : 'titleLarge'} numberOfLines={2} accessibilityRole="header">
          {title}
        </Text>
      ) : (
        title || null
      )}
    </View>
  );
});

interface ActionProps extends IconButtonProps {
  /** The icon never animates here. */
  animated?: boolean;
}

const Action = memo(({ animated: _neverAnimates, ...rest }: ActionProps) => {
  const { colors } = useTheme();
  return <IconButton iconColor={colors.onSurface} {...rest} />;
});

const BackAction = memo((props: Omit<IconButtonProps, 'icon'>) => <Action {...props} icon="back" />);

export const Appbar = Object.assign(deepMemo(Bar), { Header, BackAction, Content, Action });

const styles = StyleSheet.create({
  bar: { flexDirection: 'row', alignItems: 'center', minHeight: APPBAR_HEIGHT, paddingHorizontal: 4 },
  content: { flex: 1, minWidth: 0, paddingHorizontal: 12 },
});
