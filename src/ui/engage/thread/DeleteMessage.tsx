import { StyleSheet, View } from 'react-native';
import { useIntl } from '@/i18n/useIntl';
import type { AssociatedMessage } from '@/shared/records/message';
import { createPageIconWebIcon } from '@/shared/utils/pageIcon';
import { BorderedView } from '@/ui/shared/BorderedView';
import { deepMemo } from '@/ui/shared/deepMemo';
import { PageIcon } from '@/ui/shared/icon/PageIcon';
import { Text } from '@/ui/shared/Text';
import { useTheme } from '@/ui/shared/theme/useTheme';

const WARNING = createPageIconWebIcon('warning-outline');

/** Stands for a message that was purged, and says why. */
export const DeleteMessage = deepMemo(({ message: { deletedBy } }: { message: AssociatedMessage }) => {
  const intl = useIntl();
  const { colors } = useTheme();
  return (
    <View style={styles.column}>
      <View style={styles.line}>
        <PageIcon icon={WARNING} size={16} />
        <Text numberOfLines={2} style={styles.text}>
          {intl.formatMessage({ id: 'engage.message.purge.messageTemplate' })}
        </Text>
      </View>
      <BorderedView style={styles.reason}>
        <Text variant="labelMedium" style={{ color: colors.onSurfaceVariant }}>
          {intl.formatMessage({ id: 'engage.message.purge.reasonCode.label' })}
        </Text>
        <Text>
          {intl.formatMessage(
            { id: 'engage.message.purge.reasonCode.options' },
            { item: deletedBy?.reasonCode ?? 'other' },
          )}
        </Text>
        {deletedBy?.reasonNote ? <Text>{deletedBy.reasonNote}</Text> : null}
      </BorderedView>
    </View>
  );
});

const styles = StyleSheet.create({
  column: { gap: 8 },
  line: { flexDirection: 'row', alignItems: 'center', gap: 8 },
  text: { flexShrink: 1 },
  reason: { padding: 8, gap: 2 },
});
