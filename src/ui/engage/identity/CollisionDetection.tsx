import { type StyleProp, StyleSheet, View, type ViewStyle } from 'react-native';
import { useIntl } from '@/i18n/useIntl';
import { CollisionType } from '@/shared/constants/EngageConstants';
import type { Member } from '@/shared/records/member';
import type { InboxCollision } from '@/store/engage/inboxCollisions/actions';
import type { OnlineMember } from '@/store/workspace/onlineMembers/actions';
import { deepMemo } from '@/ui/shared/deepMemo';
import { UserOrGroupItem } from '@/ui/shared/people/UserOrGroupItem';
import { SelectBottomSheet } from '@/ui/shared/selectList/SelectBottomSheet';
import { Text } from '@/ui/shared/Text';
import { Touchable } from '@/ui/shared/Touchable';
import { useTheme } from '@/ui/shared/theme/useTheme';

interface Props {
  collisionEntities: readonly Pick<InboxCollision, 'id' | 'collisionType'>[];
  members: readonly Member[];
  /** Read only with `showUsers`. */
  onlineMembers?: readonly Pick<OnlineMember, 'id'>[];
  /** A pill that opens the list of these members, in place of a line of text. */
  showUsers?: boolean;
  style?: StyleProp<ViewStyle>;
}

type CollisionEntry = { member: Member; collisionType: CollisionType };

/** Viewers first, then who writes a note, then who writes a reply; strangers to the space are left out. */
const toEntries = (collisions: Props['collisionEntities'], members: readonly Member[]): CollisionEntry[] =>
  collisions
    .flatMap(({ id, collisionType }) => {
      const member = members.find(({ user }) => user.id === id);
      return member ? [{ member, collisionType }] : [];
    })
    .sort((a, b) => a.collisionType - b.collisionType);

const toUserId = ({ member }: CollisionEntry) => member.user.id;
const toUserName = ({ member }: CollisionEntry) => member.user.name;

/** Tells which colleagues look at the conversation or write in it. Who writes counts more than who reads. */
export const CollisionDetection = deepMemo(
  ({ collisionEntities, members, onlineMembers = [], showUsers = false, style }: Props) => {
    const intl = useIntl();
    const { colors } = useTheme();
    const entries = toEntries(collisionEntities, members);
    if (entries.length === 0) return null;

    const typing = entries.filter(({ collisionType }) => collisionType !== CollisionType.View);
    const shown = typing.length > 0 ? typing : entries;
    const text = intl.formatMessage(
      { id: typing.length > 0 ? 'conversation.collision.typing' : 'conversation.collision.viewing' },
      { count: shown.length, user: shown[0]?.member.user.name ?? '' },
    );
    if (!showUsers) {
      return (
        <View style={style}>
          <Text variant="bodySmall" numberOfLines={1} style={styles.line}>
            {text.trim()}
          </Text>
        </View>
      );
    }
    return (
      <SelectBottomSheet<CollisionEntry>
        mode="custom"
        base={({ onPress }) => (
          <Touchable
            onPress={onPress}
            hitSlop={10}
            style={[styles.pill, { backgroundColor: colors.surfaceVariant }, style]}
          >
            <Text variant="bodySmall" numberOfLines={1} style={{ color: colors.onSurfaceVariant }}>
              {text.trim()}
            </Text>
          </Touchable>
        )}
        bottomSheetTitle={intl.formatMessage({ id: 'conversation.collision.onThisConversation' })}
        items={entries}
        itemKeyExtractor={toUserId}
        itemLeft={({ member }) => (
          <UserOrGroupItem
            item={member}
            isAway={!!member.user.statusAway}
            isOnline={onlineMembers.some(({ id }) => id === member.user.id)}
          />
        )}
        renderItemLabel={toUserName}
        itemDescription={({ collisionType }) =>
          intl.formatMessage({ id: 'conversation.collision.collisonType' }, { type: `${collisionType}` })
        }
      />
    );
  },
);

const styles = StyleSheet.create({
  line: { fontStyle: 'italic' },
  pill: { alignSelf: 'center', paddingVertical: 4, paddingHorizontal: 12, borderRadius: 16 },
});
