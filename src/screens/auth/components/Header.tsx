import { StyleSheet, View } from 'react-native';
import { CenteredText } from '@/ui/shared/CenteredText';
import { deepMemo } from '@/ui/shared/deepMemo';

interface Props {
  title?: string;
  description?: string;
}

export const Header = deepMemo(({ title, description }: Props) => {
  if (!title && !description) return null;
  return (
    <View style={styles.header}>
      {!!title && (
        <CenteredText variant="headlineLarge" accessibilityRole="header">
          {title}
        </CenteredText>
      )}
      {!!description && <CenteredText>{description}</CenteredText>}
    </View>
  );
});

const styles = StyleSheet.create({ header: { gap: 8 } });
