import { type StyleProp, StyleSheet, Text, type TextProps, type TextStyle } from 'react-native';
import { deepMemo } from '../deepMemo';
import { useIsDecorationQuiet } from '../QuietDecoration';
import { useTextScale } from '../theme/textScale';
import { useTheme } from '../theme/useTheme';
import { getGlyph, ICON_FONT_FAMILY, useIsIconFontReady } from './iconFont';

export interface TlWebIconProps extends Omit<TextProps, 'style'> {
  name: string;
  color?: TextStyle['color'];
  /** In layout units, before the member's text size is applied. */
  size?: number;
  allowFontScaling?: boolean;
  style?: StyleProp<TextStyle>;
}

/** One glyph of the icon font. On the app's pages, only one with a label is there for screen readers. */
export const TlWebIcon = deepMemo(
  ({
    name,
    color,
    size = 24,
    allowFontScaling = true,
    style,
    accessibilityLabel,
    ...rest
  }: TlWebIconProps) => {
    const { colors } = useTheme();
    const textScale = useTextScale();
    const isReady = useIsIconFontReady();
    const isQuiet = useIsDecorationQuiet();
    const drawnSize = allowFontScaling ? size * textScale : size;
    return (
      <Text
        {...rest}
        allowFontScaling={false}
        selectable={false}
        accessibilityLabel={accessibilityLabel}
        accessibilityRole="image"
        aria-hidden={isQuiet && !accessibilityLabel}
        style={[
          styles.glyph,
          { width: drawnSize, height: drawnSize, fontSize: drawnSize, lineHeight: drawnSize },
          { color: color ?? colors.onSurface },
          style,
        ]}
      >
        {isReady ? getGlyph(name) : ''}
      </Text>
    );
  },
);

const styles = StyleSheet.create({
  glyph: {
    fontFamily: ICON_FONT_FAMILY,
    fontWeight: 'normal',
    fontStyle: 'normal',
    textAlign: 'center',
    includeFontPadding: false,
    overflow: 'hidden',
    flexShrink: 0,
  },
});
