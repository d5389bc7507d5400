import { ScrollView, StyleSheet, View } from 'react-native';
import { useIntl } from '@/i18n/useIntl';
import { useSafeAreaInsets } from '@/platform/safeArea';
import { Button } from '@/ui/shared/buttons/Button';
import { IconButton } from '@/ui/shared/buttons/IconButton';
import { deepMemo } from '@/ui/shared/deepMemo';
import { ActivityIndicator } from '@/ui/shared/feedback/ActivityIndicator';
import { TlWebIcon } from '@/ui/shared/icon/TlWebIcon';
import type { ListSlotProps } from '@/ui/shared/list/ListItem';
import { SelectListItem } from '@/ui/shared/selectList/SelectListItem';
import { BottomSheet } from '@/ui/shared/sheet/BottomSheet';
import { useBottomSheet } from '@/ui/shared/sheet/useBottomSheet';
import { Text } from '@/ui/shared/Text';
import { useTheme } from '@/ui/shared/theme/useTheme';

export interface SummaryProps {
  summary?: string | null;
  /** What the last request was refused with. */
  summaryError?: string | null;
  isSummaryLoading?: boolean;
  /** Asks for a summary: with true for a new one in place of one that is held. */
  onSummaryGenerate: (isRegenerated?: boolean) => void;
  onCopyText: () => void;
}

export const SummaryError = deepMemo(({ summary, summaryError, onSummaryGenerate }: SummaryProps) => {
  const { formatMessage } = useIntl();
  const { colors } = useTheme();
  return (
    <View style={styles.centre}>
      <TlWebIcon name="warning-filled" color={colors.error} />
      <Text style={styles.error}>{summaryError}</Text>
      <Button
        mode="contained"
        icon={() => <TlWebIcon name="refresh" size={18} color={colors.background} />}
        // With one at hand, only a new one was refused, and nothing else would be asked for.
        onPress={() => (summary == null ? onSummaryGenerate() : onSummaryGenerate(true))}
      >
        {formatMessage({ id: 'retry' })}
      </Button>
    </View>
  );
});

export const SummarySuccess = deepMemo(({ summary, onCopyText, onSummaryGenerate }: SummaryProps) => {
  const { formatMessage } = useIntl();
  return (
    <>
      <ScrollView style={styles.fill} contentContainerStyle={styles.text}>
        <Text variant="bodyMedium" selectable>
          {summary}
        </Text>
      </ScrollView>
      <View style={styles.buttons}>
        <IconButton
          mode="outlined"
          icon="file-copy"
          size={18}
          accessibilityLabel={formatMessage({ id: 'copy' })}
          onPress={onCopyText}
        />
        <IconButton
          mode="outlined"
          icon="refresh"
          size={18}
          accessibilityLabel={formatMessage({ id: 'reload' })}
          onPress={() => onSummaryGenerate(true)}
        />
      </View>
    </>
  );
});

/** Lets the assistant tell in a few sentences what the conversation is about. */
export const AiSummaryAction = deepMemo((props: SummaryProps) => {
  const { summaryError, isSummaryLoading, onSummaryGenerate } = props;
  const { formatMessage } = useIntl();
  const { bottom, left, right } = useSafeAreaInsets();
  const { ref, present } = useBottomSheet();
  const label = formatMessage({ id: 'engage.conversationDetail.actions.generateSummary.label' });
  const open = () => {
    present();
    onSummaryGenerate();
  };
  return (
    <>
      <SelectListItem
        title={label}
        accessibilityLabel={label}
        left={(slot: ListSlotProps) => <TlWebIcon {...slot} name="wick-ai" />}
        onPress={open}
      />
      <BottomSheet
        ref={ref}
        title={formatMessage({ id: 'engage.conversationDetail.actions.generateSummary.title' })}
        snapPoints={SNAP_POINTS}
        contentHeight={false}
      >
        <View style={[styles.fill, { paddingBottom: bottom, paddingLeft: left, paddingRight: right }]}>
          {isSummaryLoading ? (
            <View style={styles.centre}>
              <ActivityIndicator />
            </View>
          ) : summaryError ? (
            <SummaryError {...props} />
          ) : (
            <SummarySuccess {...props} />
          )}
        </View>
      </BottomSheet>
    </>
  );
});

const SNAP_POINTS = ['50%'];
const styles = StyleSheet.create({
  fill: { flex: 1 },
  centre: { flex: 1, alignItems: 'center', justifyContent: 'center', gap: 16, padding: 24 },
  error: { textAlign: 'center' },
  text: { paddingHorizontal: 24, paddingVertical: 8 },
  buttons: {
    flexDirection: 'row',
    justifyContent: 'flex-end',
    gap: 8,
    paddingHorizontal: 16,
    paddingBottom: 8,
  },
});
