import { memo, type ReactNode, useLayoutEffect, useRef, useState } from 'react';
import {
  type Text as NativeText,
  type StyleProp,
  StyleSheet,
  View,
  type ViewProps,
  type ViewStyle,
} from 'react-native';
import { useSafeAreaInsets } from '@/platform/safeArea';
import { IconButton, type IconButtonProps } from '../buttons/IconButton';
import { deepMemo } from '../deepMemo';
import { Text } from '../Text';
import { getMaxTextScale, useTextScale } from '../theme/textScale';
import { useTheme } from '../theme/useTheme';
import { fitTitle } from './fitTitle';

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

/** The size of `titleLarge`, before the member's text size enlarges it. */
const TITLE_SIZE = 22;

const Title = ({ children }: { children: string }) => {
  const { fontSize, lineHeight } = useTheme().fonts.titleLarge;
  const textScale = Math.min(useTextScale(), getMaxTextScale('titleLarge'));
  const [room, setRoom] = useState(Number.POSITIVE_INFINITY);
  const text = useRef<NativeText>(null);
  // Phones answer at once, before the title is seen in a size that does not stay. `onLayout` comes too late for that.
  useLayoutEffect(() => {
    text.current?.measure((_x, _y, width) => width > 0 && setRoom(width));
  }, []);
  const scale = fitTitle(children, room, TITLE_SIZE * textScale);
  return (
    <Text
      ref={text}
      variant="titleLarge"
      numberOfLines={2}
      accessibilityRole="header"
      onLayout={({ nativeEvent }) => setRoom(nativeEvent.layout.width)}
      style={scale < 1 && { fontSize: fontSize * scale, lineHeight: lineHeight * scale }}
    >
      {children}
    </Text>
  );
};

const Content = memo(({ title, style }: ContentProps) => (
  <View style={[styles.content, style]}>
    {typeof title === 'string' && title !== '' ? <Title>{title}</Title> : title || null}
  </View>
));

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
