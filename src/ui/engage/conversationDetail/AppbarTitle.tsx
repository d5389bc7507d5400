import { StyleSheet } from 'react-native';
import { useIntl } from '@/i18n/useIntl';
import type { Conversation, ConversationState } from '@/shared/records/conversation';
import { getConversationStateIcon } from '@/shared/utils/conversations';
import { Button } from '@/ui/shared/buttons/Button';
import { IconButton, TOUCH_TARGET } from '@/ui/shared/buttons/IconButton';
import { deepMemo } from '@/ui/shared/deepMemo';
import { AppbarCustomTitle } from '@/ui/shared/page/AppbarCustomTitle';
import { Text } from '@/ui/shared/Text';
import { Touchable } from '@/ui/shared/Touchable';
import { useIsNarrowerThan } from '@/ui/shared/theme/textScale';
import { useTheme } from '@/ui/shared/theme/useTheme';
import { ConversationAvatar } from '../identity/ConversationAvatar';
import { ConversationUsername } from '../identity/ConversationUsername';
import { useConversationState } from '../identity/participantHooks';

export interface AppbarTitleProps {
  conversation: Conversation;
  /** Without it the name cannot be pressed. */
  onContactDetailOpen?: () => void;
  /** Without it the conversation can be neither closed nor reopened. */
  onStateUpdate?: (state: ConversationState) => void;
}

/** On a narrower screen, the button's words would leave no room for the customer's name. */
const NARROWEST_WITH_WORDS = 340;

/** Any higher, a short word would stand in a ball. */
const STATE_HEIGHT = 36;

/** Who the conversation is with, and the one tap that settles it or brings it back. */
export const AppbarTitle = deepMemo(
  ({ conversation, onContactDetailOpen, onStateUpdate }: AppbarTitleProps) => {
    const { formatMessage } = useIntl();
    const { colors } = useTheme();
    const target: ConversationState = conversation.state === 'OPEN' ? 'CLOSE' : 'OPEN';
    const stateLabel = useConversationState(target);
    const isNarrow = useIsNarrowerThan(NARROWEST_WITH_WORDS);
    const isContact = !!conversation.participants?.some(({ type }) => type === 'contact');
    const openContact = isContact ? onContactDetailOpen : undefined;
    return (
      <AppbarCustomTitle style={styles.row}>
        <ConversationAvatar conversation={conversation} size={40} />
        <Touchable onPress={openContact} disabled={!openContact} style={styles.name}>
          <ConversationUsername
            conversation={conversation}
            variant={isNarrow ? 'titleSmall' : 'titleMedium'}
          />
          {openContact && (
            <Text variant="bodySmall" numberOfLines={1} style={{ color: colors.onSurfaceVariant }}>
              {formatMessage({ id: 'conversationDetail.tapForMoreOptions' })}
            </Text>
          )}
        </Touchable>
        {onStateUpdate &&
          (isNarrow ? (
            <IconButton
              icon={getConversationStateIcon(target) ?? ''}
              containerColor={colors.primary}
              iconColor={colors.onPrimary}
              accessibilityLabel={stateLabel}
              onPress={() => onStateUpdate(target)}
            />
          ) : (
            <Button
              mode="contained"
              compact
              hitSlop={(TOUCH_TARGET - STATE_HEIGHT) / 2}
              onPress={() => onStateUpdate(target)}
              style={styles.state}
              contentStyle={styles.stateContent}
              labelStyle={styles.stateLabel}
            >
              {stateLabel}
            </Button>
          ))}
      </AppbarCustomTitle>
    );
  },
);

const styles = StyleSheet.create({
  row: { gap: 8, justifyContent: 'space-between' },
  name: { flex: 1, minWidth: 0, minHeight: 48, justifyContent: 'center' },
  state: { minWidth: 64, flexShrink: 1 },
  stateContent: { minHeight: STATE_HEIGHT },
  stateLabel: { marginVertical: 6 },
});
