import { type StyleProp, StyleSheet, View, type ViewStyle } from 'react-native';
import { CommonConstants } from '@/shared/constants/CommonConstants';
import { getNetworkIcon, invertNetworkColor, isSocialChannel } from '@/shared/utils/socialNetworks';
import { deepMemo } from '../deepMemo';
import { TlWebIcon, type TlWebIconProps } from '../icon/TlWebIcon';
import { useTextScale } from '../theme/textScale';
import { useTheme } from '../theme/useTheme';
import { useSocialNetwork } from './SocialNetwork';

interface Props extends Omit<TlWebIconProps, 'name' | 'color'> {
  socialNetwork?: string;
  /** The badge behind the glyph. */
  background?: 'none' | 'round' | 'square';
  containerStyle?: StyleProp<ViewStyle>;
}

const WHITE = '#ffffff';
const BLACK = '#000000';

/** The mark of a social network in its colour, bare or on a badge. */
export const SnIcon = deepMemo(
  ({
    socialNetwork = 'facebook',
    background = 'none',
    size = 24,
    containerStyle,
    allowFontScaling = true,
    ...rest
  }: Props) => {
    const { dark, colors } = useTheme();
    const textScale = useTextScale();
    const label = useSocialNetwork(socialNetwork);
    const brand = isSocialChannel(socialNetwork)
      ? CommonConstants.SN_COLORS[socialNetwork]
      : colors.onSurfaceVariant;
    const isInverted = dark && invertNetworkColor(socialNetwork);
    const icon = {
      ...rest,
      name: getNetworkIcon(socialNetwork),
      allowFontScaling,
      accessibilityLabel: label,
    };
    if (background === 'none') {
      return (
        <View style={containerStyle}>
          <TlWebIcon {...icon} size={size} color={isInverted || (dark && brand === BLACK) ? WHITE : brand} />
        </View>
      );
    }
    // The badge grows with its glyph.
    const side = allowFontScaling ? size * textScale : size;
    const badge = {
      width: side,
      height: side,
      borderRadius: background === 'round' ? side / 2 : 2,
      borderColor: brand,
      backgroundColor: isInverted ? WHITE : brand,
    };
    return (
      <View style={[styles.badge, badge, containerStyle]}>
        <TlWebIcon {...icon} size={size * 0.7} color={isInverted ? brand : WHITE} />
      </View>
    );
  },
);

const styles = StyleSheet.create({
  badge: { alignItems: 'center', justifyContent: 'center', borderWidth: 1 },
});
