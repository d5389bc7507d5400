import { StyleSheet } from 'react-native';
import type { Channel } from '@/shared/constants/EntityConstants';
import { pendingTextCount } from '@/shared/utils/textLimits';
import { Text, type TextProps } from '@/ui/shared/Text';
import { useTheme } from '@/ui/shared/theme/useTheme';

interface Props extends Omit<TextProps, 'children'> {
  text: string;
  socialNetwork: Channel;
  /** Counts too on a network that adds it to the text. */
  link?: string | null;
  /** The network's own limit when it is missing. */
  maxLength?: number;
}

/** How many characters are left, negative when there are too many. */
export const TextCount = ({ text, socialNetwork, link, maxLength, style, ...rest }: Props) => {
  const { colors } = useTheme();
  const left = pendingTextCount(text, socialNetwork, link, maxLength);
  return (
    <Text
      variant="bodySmall"
      {...rest}
      style={[styles.count, { color: left < 0 ? colors.error : colors.onSurface }, style]}
    >
      {left}
    </Text>
  );
};

const styles = StyleSheet.create({ count: { textAlign: 'right' } });
