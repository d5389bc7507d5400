import { StyleSheet, View } from 'react-native';
import { TimeAgo } from '@/ui/shared/datetime/TimeAgo';
import { TlWebIcon } from '@/ui/shared/icon/TlWebIcon';
import { useTheme } from '@/ui/shared/theme/useTheme';
import { useIsReplyWindowOpen } from './useIsReplyWindowOpen';

/** Tells how long the network still lets the member answer, or since when it does not. */
export const MessageReplyWindow = ({ replyEndDate }: { replyEndDate: string }) => {
  const { colors } = useTheme();
  const color = useIsReplyWindowOpen(replyEndDate) ? colors.onSurfaceVariant : colors.error;
  return (
    <View style={[styles.row, { backgroundColor: colors.errorContainer }]}>
      <TlWebIcon name="clock" size={16} color={color} />
      <TimeAgo variant="bodySmall" date={replyEndDate} style={{ color }} />
    </View>
  );
};

const styles = StyleSheet.create({
  row: { flexDirection: 'row', alignItems: 'center', gap: 8, paddingHorizontal: 16, paddingVertical: 6 },
});
