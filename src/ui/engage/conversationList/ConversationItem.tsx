import { StyleSheet, View } from 'react-native';
import { useIntl } from '@/i18n/useIntl';
import type { Conversation } from '@/shared/records/conversation';
import type { Member } from '@/shared/records/member';
import type { InboxCollision } from '@/store/engage/inboxCollisions/actions';
import { TimeAgo } from '@/ui/shared/datetime/TimeAgo';
import { deepMemo } from '@/ui/shared/deepMemo';
import { TlWebIcon } from '@/ui/shared/icon/TlWebIcon';
import { Touchable, type TouchableProps } from '@/ui/shared/Touchable';
import { useTheme } from '@/ui/shared/theme/useTheme';
import { CollisionDetection } from '../identity/CollisionDetection';
import { ConversationAvatar } from '../identity/ConversationAvatar';
import { ConversationType } from '../identity/ConversationType';
import { ConversationUsername } from '../identity/ConversationUsername';
import { useConvParticipantName } from '../identity/participantHooks';
import { ConversationSummary } from './ConversationSummary';
import { ConversationTitle } from './ConversationTitle';

export interface ConversationItemProps extends Omit<TouchableProps, 'children' | 'onPress'> {
  conversation: Conversation;
  /** Those of this conversation only. */
  collisionEntities?: readonly InboxCollision[];
  members?: readonly Member[];
  onPress?: () => void;
}

/** One conversation of a list: who, where, what was written last, and which colleagues are at it. */
export const ConversationItem = deepMemo(
  ({ conversation, collisionEntities = [], members = [], style, ...rest }: ConversationItemProps) => {
    const { colors } = useTheme();
    const { formatMessage } = useIntl();
    const name = useConvParticipantName(conversation.participants);
    const { brandKeyword, conversationTypeLocalized, icon, isRead, title, summary, updatedAt } = conversation;
    const isColleagueHere = collisionEntities.some(({ id }) => members.some(({ user }) => user.id === id));
    return (
      <Touchable {...rest} style={[styles.row, isRead && styles.read, style]}>
        <ConversationAvatar conversation={conversation} />
        <View style={styles.lines}>
          <View style={styles.line}>
            <ConversationUsername
              conversation={conversation}
              accessibilityLabel={
                isRead ? undefined : `${formatMessage({ id: 'conversation.unread' })}, ${name}`
              }
              style={[styles.name, !isRead && styles.unreadName]}
            />
            <ConversationType
              icon={icon}
              label={brandKeyword?.name ?? conversationTypeLocalized}
              network={conversation.network}
              style={styles.type}
            />
          </View>
          {title ? <ConversationTitle label={title} /> : null}
          <View style={styles.line}>
            {isColleagueHere ? (
              <CollisionDetection
                collisionEntities={collisionEntities}
                members={members}
                style={styles.summary}
              />
            ) : (
              <>
                {conversation.isLastMessagePrivateReply && (
                  <View style={[styles.badge, { backgroundColor: colors.surfaceVariant }]}>
                    <TlWebIcon name="reply-privately" size={16} />
                  </View>
                )}
                <ConversationSummary label={summary ?? ''} style={styles.summary} />
              </>
            )}
            <TimeAgo
              date={updatedAt}
              withoutSuffix
              variant="bodySmall"
              numberOfLines={1}
              style={[styles.age, { color: colors.onSurfaceVariant }]}
            />
          </View>
        </View>
      </Touchable>
    );
  },
);

const styles = StyleSheet.create({
  row: { flexDirection: 'row', alignItems: 'center', gap: 12, paddingVertical: 10, paddingHorizontal: 16 },
  // Small texts stay readable.
  read: { opacity: 0.8 },
  lines: { flex: 1 },
  line: { flexDirection: 'row', alignItems: 'center', gap: 8 },
  name: { flexShrink: 0, maxWidth: '60%' },
  unreadName: { fontWeight: '700' },
  type: { flex: 1, justifyContent: 'flex-end' },
  summary: { flex: 1 },
  badge: { borderRadius: 4, padding: 1 },
  age: { textAlign: 'right' },
});
