import { type StyleProp, StyleSheet, View, type ViewStyle } from 'react-native';
import { useIntl } from '@/i18n/useIntl';
import type { AssociatedMessage } from '@/shared/records/message';
import { Button } from '@/ui/shared/buttons/Button';
import { deepMemo } from '@/ui/shared/deepMemo';
import { useTheme } from '@/ui/shared/theme/useTheme';
import { SenderAvatar } from './SenderAvatar';

interface Props {
  /** The message that was answered. */
  message: AssociatedMessage;
  onViewParent: () => void;
  style?: StyleProp<ViewStyle>;
}

/** Stands for the message that was answered until the member wants to read it. */
export const CollapsedMessage = deepMemo(({ message, onViewParent, style }: Props) => {
  const intl = useIntl();
  const { colors } = useTheme();
  return (
    <View style={[styles.row, style]}>
      <SenderAvatar message={message} />
      <View style={[styles.bubble, { backgroundColor: colors.onSecondary }]}>
        <Button mode="text" onPress={onViewParent}>
          {intl.formatMessage({ id: 'engage.conversationDetail.message.viewParent' })}
        </Button>
      </View>
    </View>
  );
});

const styles = StyleSheet.create({
  row: { flexDirection: 'row', alignItems: 'center', gap: 8 },
  bubble: { borderRadius: 12 },
});
