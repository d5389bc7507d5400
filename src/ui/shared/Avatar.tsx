import { Image, type ImageErrorEventData } from 'expo-image';
import { useState } from 'react';
import { type StyleProp, type TextStyle, View, type ViewProps } from 'react-native';
import { getContrastColor, getRandomColor } from '@/shared/utils/appColors';
import { avatarColorize, avatarLabel } from '@/shared/utils/avatars';
import { deepMemo } from './deepMemo';
import { useIsDecorationQuiet } from './QuietDecoration';
import { Text } from './Text';

export const AVATAR_DEFAULT_SIZE = 44;

export interface AvatarProps extends ViewProps {
  /** The name that initials and colour come from. */
  text?: string | null;
  size?: number;
  imgSrc?: string | null;
  onError?: (event: ImageErrorEventData) => void;
  labelStyle?: StyleProp<TextStyle>;
  /** A background of the caller's choice. */
  color?: string;
}

/** A round picture of a person, space or channel; without a usable one, initials on a colour. */
export const Avatar = deepMemo(
  ({ text, size = AVATAR_DEFAULT_SIZE, imgSrc, onError, labelStyle, color, style, ...rest }: AvatarProps) => {
    const isQuiet = useIsDecorationQuiet();
    const [picture, setPicture] = useState({ src: imgSrc, isUsable: true });
    // Another address gets its chance, also one that failed before.
    if (picture.src !== imgSrc) setPicture({ src: imgSrc, isUsable: true });
    const background = color || (text == null ? getRandomColor() : avatarColorize(text));
    const hasPicture = !!imgSrc && picture.isUsable;
    return (
      <View
        accessible={!!rest.accessibilityLabel}
        accessibilityRole="image"
        aria-hidden={isQuiet && !rest.accessibilityLabel}
        {...rest}
        style={[
          { width: size, height: size, borderRadius: size / 2, overflow: 'hidden' },
          { alignItems: 'center', justifyContent: 'center' },
          { backgroundColor: hasPicture ? undefined : background },
          style,
        ]}
      >
        {hasPicture ? (
          <Image
            source={imgSrc}
            style={{ width: size, height: size }}
            onError={(event) => {
              setPicture({ src: imgSrc, isUsable: false });
              onError?.(event);
            }}
          />
        ) : (
          <Text
            allowFontScaling={false}
            numberOfLines={1}
            style={[
              { fontSize: size * 0.4, lineHeight: size, textAlign: 'center' },
              { color: getContrastColor(background) },
              labelStyle,
            ]}
          >
            {avatarLabel(text)}
          </Text>
        )}
      </View>
    );
  },
);
