import { useState } from 'react';
import { type StyleProp, StyleSheet, type TextStyle, View, type ViewStyle } from 'react-native';
import { Text } from '../Text';
import { PlainTextInput, type PlainTextInputProps } from '../textInput/PlainTextInput';
import { useTheme } from '../theme/useTheme';
import { type MentionText, splitMentionText } from './mentionText';

interface Props extends PlainTextInputProps {
  content: MentionText;
  style?: StyleProp<TextStyle>;
  containerStyle?: StyleProp<ViewStyle>;
}

/** Phones tell how far a text is scrolled; a browser's element knows. */
const readScroll = (event: { nativeEvent: { contentOffset?: { y: number } }; target: unknown }) =>
  event.nativeEvent.contentOffset?.y ?? (event.target as { scrollTop?: number }).scrollTop ?? 0;

/**
 * A text field with its mentions in colour while nobody types. Colouring the native text itself would set it
 * anew and take characters from a composing keyboard, so a drawn copy stands before the field.
 */
export const MentionField = ({ content, style, containerStyle, onFocus, onBlur, ...rest }: Props) => {
  const { colors, fonts } = useTheme();
  const [isFocused, setIsFocused] = useState(false);
  const [scroll, setScroll] = useState(0);
  const isColoured = !isFocused && content.mentions.length > 0;
  const look = [fonts.bodyMedium, styles.text, { color: colors.onSurface }, style];
  return (
    <View style={[styles.field, containerStyle]}>
      <View style={isColoured ? styles.behind : styles.input}>
        <PlainTextInput
          accessibilityLabel={rest.placeholder}
          {...rest}
          multiline
          onScroll={(event) => setScroll(readScroll(event))}
          onFocus={(event) => {
            setIsFocused(true);
            onFocus?.(event);
          }}
          onBlur={(event) => {
            setIsFocused(false);
            onBlur?.(event);
          }}
          style={[look, styles.growing]}
        />
      </View>
      {isColoured && (
        <View aria-hidden pointerEvents="none" style={styles.copy}>
          <Text style={[look, { transform: [{ translateY: -scroll }] }]}>
            {splitMentionText(content).map(({ text, mention }) =>
              mention ? (
                <Text key={mention.start} style={[styles.mention, { color: colors.primary }]}>
                  {text}
                </Text>
              ) : (
                text
              ),
            )}
          </Text>
        </View>
      )}
    </View>
  );
};

const styles = StyleSheet.create({
  field: { flex: 1, overflow: 'hidden' },
  text: { paddingTop: 8, paddingBottom: 8, paddingHorizontal: 12, textAlignVertical: 'top' },
  input: { flexGrow: 1, flexShrink: 1 },
  // Browsers let a field grow with its text only when told to, and frame the focused one by themselves.
  growing: { flexGrow: 1, flexShrink: 1, fieldSizing: 'content', outlineStyle: 'none' } as object,
  // Covered by its copy. An iPhone gives no touch to what is fainter than 0.01.
  behind: { ...StyleSheet.absoluteFill, opacity: 0.02 },
  copy: { flexGrow: 1, flexShrink: 1, overflow: 'hidden' },
  mention: { fontWeight: 'bold' },
});
