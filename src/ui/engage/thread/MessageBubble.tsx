import type { ReactNode } from 'react';
import { Pressable, type StyleProp, StyleSheet, View, type ViewProps, type ViewStyle } from 'react-native';
import { useIntl } from '@/i18n/useIntl';
import type { AssociatedMessage } from '@/shared/records/message';
import { longPressByKey } from '@/ui/shared/longPressByKey';
import { useTheme } from '@/ui/shared/theme/useTheme';
import { MessageMeta } from './MessageMeta';
import { SENDER_AVATAR_SIZE, SenderAvatar } from './SenderAvatar';

interface Props {
  message: AssociatedMessage;
  isPrivateReply?: boolean;
  isIndented?: boolean;
  hasMedia?: boolean;
  onLongPress?: () => void;
  style?: StyleProp<ViewStyle>;
  children?: ReactNode;
}

/** The frame of a message: who sent it, what it says, and the line about it, on the side of its sender. */
export const MessageBubble = ({
  message,
  isPrivateReply,
  isIndented,
  hasMedia,
  onLongPress,
  style,
  children,
}: Props) => {
  const intl = useIntl();
  const { colors } = useTheme();
  const { isBrandPost } = message;
  // Links and pictures inside stay within reach of a screen reader; the line under them offers the long press.
  const actionProps: ViewProps | undefined = onLongPress && {
    accessible: true,
    accessibilityActions: [
      { name: 'longpress', label: intl.formatMessage({ id: 'engage.conversationDetail.messageActions' }) },
    ],
    onAccessibilityAction: onLongPress,
  };
  return (
    <View style={[styles.row, isBrandPost && styles.ofBrand, style]}>
      {isIndented && <View style={styles.indent} />}
      <SenderAvatar message={message} />
      <Pressable
        onLongPress={onLongPress}
        onPress={longPressByKey(onLongPress)}
        android_disableSound
        accessible={false}
        role={onLongPress && 'group'}
        tabIndex={onLongPress ? 0 : -1}
        style={[
          styles.bubble,
          hasMedia && styles.wide,
          { backgroundColor: isBrandPost ? colors.tertiaryContainer : colors.onSecondary },
        ]}
      >
        {children}
        <MessageMeta {...actionProps} message={message} isPrivateReply={isPrivateReply} />
      </Pressable>
    </View>
  );
};

const styles = StyleSheet.create({
  row: { flexDirection: 'row', alignItems: 'flex-start', gap: 8 },
  ofBrand: { flexDirection: 'row-reverse' },
  indent: { width: SENDER_AVATAR_SIZE, height: SENDER_AVATAR_SIZE },
  bubble: { flexShrink: 1, maxWidth: '80%', gap: 6, padding: 8, borderRadius: 8 },
  wide: { minWidth: '50%' },
});
