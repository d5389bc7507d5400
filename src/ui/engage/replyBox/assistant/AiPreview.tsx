import { StyleSheet, View } from 'react-native';
import { useIntl } from '@/i18n/useIntl';
import type { LanguageCode, TransformKey } from '@/shared/constants/AiConstants';
import { Button } from '@/ui/shared/buttons/Button';
import { ActivityIndicator } from '@/ui/shared/feedback/ActivityIndicator';
import { TlWebIcon } from '@/ui/shared/icon/TlWebIcon';
import { SelectListItem } from '@/ui/shared/selectList/SelectListItem';
import { BottomSheetV2 } from '@/ui/shared/sheet/BottomSheetV2';
import { Text } from '@/ui/shared/Text';
import { AiPreviewSuccess } from './AiPreviewSuccess';

export interface AiPreviewProps {
  /** One of the changes or, where a text is translated, a language. */
  promptKey: TransformKey | LanguageCode;
  inputText: string;
  completionText?: string;
  loading: boolean;
  error?: string;
  onSelected: () => void;
  onUpdate: (text?: string) => void;
  /** Closes all sheets of the assistant. */
  onDismiss: () => void;
}

/** One thing that the assistant can do with the text, and the sheet that shows what came of it. */
export const AiPreview = ({
  promptKey,
  inputText,
  completionText,
  loading,
  error,
  onSelected,
  onUpdate,
  onDismiss,
}: AiPreviewProps) => {
  const { formatMessage } = useIntl();
  const label = formatMessage({ id: 'aiAssistant.compose.options' }, { type: promptKey });
  const renderOutcome = () => {
    if (loading) return <ActivityIndicator style={styles.centered} />;
    if (error) {
      return (
        <View style={styles.error}>
          <Text accessibilityLiveRegion="polite">{error}</Text>
          <Button mode="outlined" onPress={onDismiss}>
            {formatMessage({ id: 'cancel' })}
          </Button>
        </View>
      );
    }
    return (
      <AiPreviewSuccess
        inputText={inputText}
        completionText={completionText}
        onCancel={onDismiss}
        onUpdate={() => {
          onUpdate(completionText);
          onDismiss();
        }}
      />
    );
  };
  return (
    <BottomSheetV2
      title={label}
      contentHeight={false}
      snapPoints={error ? ['30%'] : ['70%']}
      anchor={(present) => (
        <SelectListItem
          title={label}
          right={(slot) => <TlWebIcon {...slot} name="navigate-next" />}
          onPress={() => {
            present();
            onSelected();
          }}
        />
      )}
    >
      {renderOutcome()}
    </BottomSheetV2>
  );
};

const styles = StyleSheet.create({
  centered: { flex: 1 },
  error: { padding: 16, gap: 16, alignItems: 'center' },
});
