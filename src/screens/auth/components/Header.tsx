import { StyleSheet, type TextStyle, View } from 'react-native';
import { deepMemo } from '@/ui/shared/deepMemo';
import { Text } from '@/ui/shared/Text';

// Browsers know it, phones have a property for it.
const BALANCED_LINES = { textWrap: 'balance' } as TextStyle;

interface Props {
  title?: string;
  description?: string;
}

export const Header = deepMemo(({ title, description }: Props) => {
  if (!title && !description) return null;
  return (
    <View style={styles.header}>
      {!!title && (
        <Text variant="headlineLarge" accessibilityRole="header" style={styles.text}>
          {title}
        </Text>
      )}
      {!!description && (
        <Text textBreakStrategy="balanced" style={[styles.text, BALANCED_LINES]}>
          {description}
        </Text>
      )}
    </View>
  );
});

const styles = StyleSheet.create({ header: { gap: 8 }, text: { textAlign: 'center' } });
