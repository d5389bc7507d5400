import { Image as PlainImage } from 'expo-image';
import { StyleSheet, Text, View } from 'react-native';
import { useConfig } from '@/core/config/useConfig';
import type { PageIcon as PageIconRecord } from '@/shared/records/pageIcon';
import { getColorOb } from '@/shared/utils/appColors';
import { pageIconUrl } from '@/shared/utils/pageIcon';
import { Avatar } from '../Avatar';
import { deepMemo } from '../deepMemo';
import { Image } from '../media/Image';
import { useIsDecorationQuiet } from '../QuietDecoration';
import { useTheme } from '../theme/useTheme';
import { TlWebIcon } from './TlWebIcon';

interface Props {
  icon?: PageIconRecord | null;
  size?: number;
}

// An empty text tells a browser's screen reader to pass the picture over.
const DECORATION = { accessibilityLabel: '' };

/** The small picture that users, groups, channels, tags, spaces and posts carry beside their names. */
export const PageIcon = deepMemo(({ icon, size = 20 }: Props) => {
  const { BASE_DOMAIN } = useConfig();
  const { dark, colors } = useTheme();
  const isQuiet = useIsDecorationQuiet();
  const square = { width: size, height: size };
  switch (icon?.type) {
    case 'emoji':
      return (
        <Text
          accessibilityRole="image"
          aria-hidden={isQuiet}
          allowFontScaling={false}
          style={[
            styles.emoji,
            { width: size, fontSize: size * 0.75, lineHeight: size, color: colors.onSurface },
          ]}
        >
          {icon.emoji}
        </Text>
      );
    case 'icon': {
      if (!icon.icon) return null;
      const url = pageIconUrl(BASE_DOMAIN, icon.icon.icon, icon.icon.color ?? '', dark ? 'dark' : 'light');
      return <PlainImage {...DECORATION} source={url} style={square} contentFit="contain" />;
    }
    case 'external':
      return (
        <Image
          {...DECORATION}
          source={{ uri: icon.external?.url }}
          style={[square, { borderRadius: size / 2 }]}
        />
      );
    case 'color': {
      const look = {
        borderRadius: size / 4,
        borderWidth: 1,
        borderColor: colors.onSurfaceDisabled,
        backgroundColor: getColorOb(icon.color).color,
      };
      return <View style={[square, look]} />;
    }
    case 'avatar': {
      const { initials, color, url } = icon.avatar ?? {};
      return <Avatar text={initials ?? ''} color={color} imgSrc={url} size={size} />;
    }
    case 'webIcon':
      return <TlWebIcon name={icon.webIcon?.webIcon} size={size} />;
    default:
      return null;
  }
});

const styles = StyleSheet.create({ emoji: { textAlign: 'center' } });
