import type { RenderersProps } from '@native-html/render';
import { Text as InnerText, type StyleProp, StyleSheet, type TextStyle } from 'react-native';
import { Text } from './Text';
import { useTheme } from './theme/useTheme';
import type { LinkedPiece } from './toLinkedText';

interface Props {
  pieces: readonly LinkedPiece[];
  /** Without it, links leave a press to what surrounds the text. */
  onLinkPress?: RenderersProps['a']['onPress'];
  style?: StyleProp<TextStyle>;
  linkStyle?: StyleProp<TextStyle>;
}

/** Text and links as the HTML renderer draws them, in a tenth of its time: long lists hold many of them. */
export const LinkedText = ({ pieces, onLinkPress, style, linkStyle }: Props) => {
  const { colors } = useTheme();
  return (
    <Text style={[{ color: colors.onSurface }, style]}>
      {pieces.map(({ text, href }, index) =>
        href ? (
          // It takes everything else from the text around it.
          <InnerText
            // biome-ignore lint/suspicious/noArrayIndexKey: the pieces of a text have no other name
            key={index}
            accessibilityRole={onLinkPress && 'link'}
            onPress={onLinkPress && ((event) => onLinkPress(event, href, { href }, '_blank'))}
            style={[styles.link, { color: colors.primary }, linkStyle]}
          >
            {text}
          </InnerText>
        ) : (
          text
        ),
      )}
    </Text>
  );
};

const styles = StyleSheet.create({ link: { textDecorationLine: 'underline' } });
