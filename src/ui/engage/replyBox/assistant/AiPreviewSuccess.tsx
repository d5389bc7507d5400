import { ScrollView, StyleSheet, View } from 'react-native';
import { useIntl } from '@/i18n/useIntl';
import { useSafeAreaInsets } from '@/platform/safeArea';
import { Button } from '@/ui/shared/buttons/Button';
import { Text } from '@/ui/shared/Text';
import { useTheme } from '@/ui/shared/theme/useTheme';

interface Props {
  inputText: string;
  completionText?: string;
  onCancel: () => void;
  onUpdate: () => void;
}

const TextBox = ({ title, text, background }: { title: string; text: string; background: string }) => (
  <View style={[styles.box, { backgroundColor: background }]}>
    <Text variant="labelMedium">{title}</Text>
    <Text variant="bodyMedium" selectable>
      {text}
    </Text>
  </View>
);

/** The text as the assistant would write it, above the member's own. */
export const AiPreviewSuccess = ({ inputText, completionText, onCancel, onUpdate }: Props) => {
  const { formatMessage } = useIntl();
  const { colors } = useTheme();
  const { bottom } = useSafeAreaInsets();
  return (
    <View style={styles.column}>
      <ScrollView style={styles.column} contentContainerStyle={styles.texts}>
        {!!completionText && (
          <TextBox
            title={formatMessage({ id: 'aiAssistant.compose.preview.content.title' })}
            text={completionText}
            background={colors.primaryContainer}
          />
        )}
        <TextBox
          title={formatMessage({ id: 'aiAssistant.compose.preview.originalContent.title' })}
          text={inputText}
          background={colors.surfaceVariant}
        />
      </ScrollView>
      <View style={[styles.buttons, { paddingBottom: bottom + 16 }]}>
        <Button onPress={onCancel}>{formatMessage({ id: 'cancel' })}</Button>
        <Button mode="contained" onPress={onUpdate}>
          {formatMessage({ id: 'aiAssistant.compose.preview.use' })}
        </Button>
      </View>
    </View>
  );
};

const styles = StyleSheet.create({
  column: { flex: 1 },
  texts: { padding: 16, gap: 16 },
  box: { padding: 16, gap: 8, borderRadius: 12 },
  buttons: {
    flexDirection: 'row',
    flexWrap: 'wrap',
    justifyContent: 'flex-end',
    gap: 8,
    paddingTop: 8,
    paddingHorizontal: 16,
  },
});
