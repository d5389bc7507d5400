import { StyleSheet, View } from 'react-native';
import { useIntl } from '@/i18n/useIntl';
import type { PageIcon } from '@/shared/records/pageIcon';
import { deepMemo } from '@/ui/shared/deepMemo';
import { TlWebIcon } from '@/ui/shared/icon/TlWebIcon';
import { Text } from '@/ui/shared/Text';
import { useTheme } from '@/ui/shared/theme/useTheme';
import { ConversationType } from '../identity/ConversationType';

interface Props {
  icon?: PageIcon;
  messageType?: string;
}

/** The network has told of a message, and not what it says. */
export const NetworkSyncError = deepMemo(({ icon, messageType }: Props) => {
  const intl = useIntl();
  const { colors } = useTheme();
  return (
    <View style={styles.column}>
      <View style={[styles.pill, { backgroundColor: colors.onSecondary }]}>
        <TlWebIcon name="warning-outline" size={16} color={colors.error} />
        <Text variant="bodySmall" style={styles.text}>
          {intl.formatMessage({ id: 'engage.conversationDetail.message.networkSyncError' })}
        </Text>
      </View>
      <ConversationType icon={icon} label={messageType} />
    </View>
  );
});

const styles = StyleSheet.create({
  column: { alignItems: 'center', gap: 4 },
  pill: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: 8,
    paddingVertical: 6,
    paddingHorizontal: 12,
    borderRadius: 16,
  },
  text: { flexShrink: 1 },
});
