import { StyleSheet, View } from 'react-native';
import { useIntl } from '@/i18n/useIntl';
import { useSafeAreaInsets } from '@/platform/safeArea';
import { AiConstants } from '@/shared/constants/AiConstants';
import { IconButton } from '@/ui/shared/buttons/IconButton';
import { deepMemo } from '@/ui/shared/deepMemo';
import { SelectBottomSheet } from '@/ui/shared/selectList/SelectBottomSheet';
import { AiPreview } from './AiPreview';
import { AiTranslate } from './AiTranslate';
import { useTextTransform } from './useTextTransform';

interface Props {
  inputText: string;
  disabled?: boolean;
  /** Receives the new text, or nothing when the assistant had none. */
  onUpdate: (text?: string) => void;
}

/** Offers to rewrite the text of a reply. The member sees the new text before it takes the place of theirs. */
export const AiAssistant = deepMemo(({ inputText, disabled, onUpdate }: Props) => {
  const { formatMessage } = useIntl();
  const { bottom } = useSafeAreaInsets();
  const { transform, ...outcome } = useTextTransform(inputText);
  const title = formatMessage({ id: 'aiAssistant.compose.title' });
  return (
    <SelectBottomSheet
      mode="custom"
      base={({ onPress }) => (
        <IconButton
          icon="wick-ai-wand"
          accessibilityLabel={title}
          disabled={disabled || outcome.loading || !inputText}
          onPress={onPress}
        />
      )}
      bottomSheetTitle={title}
      renderBottomSheet={({ dismiss }) => {
        const preview = { ...outcome, inputText, onUpdate, onDismiss: dismiss };
        return (
          <View style={[styles.rows, { paddingBottom: bottom + 8 }]}>
            {AiConstants.ENGAGE_ACTIONS.map(({ id }) =>
              id === 'translate' ? (
                <AiTranslate
                  key={id}
                  {...preview}
                  onLanguageSelected={(languageCode) => transform(id, languageCode)}
                />
              ) : (
                <AiPreview key={id} {...preview} promptKey={id} onSelected={() => transform(id)} />
              ),
            )}
          </View>
        );
      }}
    />
  );
});

const styles = StyleSheet.create({ rows: { paddingHorizontal: 8 } });
