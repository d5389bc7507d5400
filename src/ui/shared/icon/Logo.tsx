import { Image, type ImageProps } from 'expo-image';
import { useConfig } from '@/core/config/useConfig';
import { deepMemo } from '../deepMemo';
import { useTheme } from '../theme/useTheme';

const ARTWORK = {
  sq: {
    light: require('../../../../assets/pictures/tl-logo-black.png'),
    dark: require('../../../../assets/pictures/tl-logo-white.png'),
  },
  flat: {
    light: require('../../../../assets/pictures/tl-wordmark-black.png'),
    dark: require('../../../../assets/pictures/tl-wordmark-white.png'),
  },
};

/** The product's square mark or its wordmark, in the artwork that suits the theme. */
export const Logo = deepMemo(({ type = 'sq', ...rest }: ImageProps & { type?: 'sq' | 'flat' }) => {
  const { dark } = useTheme();
  const { APP_NAME } = useConfig();
  return (
    <Image
      contentFit="contain"
      accessibilityLabel={APP_NAME}
      {...rest}
      source={ARTWORK[type][dark ? 'dark' : 'light']}
    />
  );
});
