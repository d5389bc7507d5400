import { Pressable, type StyleProp, StyleSheet, View, type ViewProps, type ViewStyle } from 'react-native';
import { useIntl } from '@/i18n/useIntl';
import { triggerLightHaptic } from '@/platform/haptics';
import type { Attachment } from '@/shared/records/attachment';
import type { Story } from '@/shared/records/story';
import { useAppSelector, useSelectorFor } from '@/store/core/hooks';
import { createMemoSelector } from '@/store/core/memoSelector';
import { membersSelectors } from '@/store/workspace/members/slice';
import { onlineMembersSelectors } from '@/store/workspace/onlineMembers/slice';
import { Avatar } from '../Avatar';
import { Attachments } from '../attachments/Attachments';
import { TimeAgo } from '../datetime/TimeAgo';
import { deepMemo } from '../deepMemo';
import { TlWebIcon } from '../icon/TlWebIcon';
import { longPressByKey } from '../longPressByKey';
import { UserOrGroupItem } from '../people/UserOrGroupItem';
import { SelectBottomSheet } from '../selectList/SelectBottomSheet';
import { Text } from '../Text';
import { useTheme } from '../theme/useTheme';
import { NotesText } from './NotesText';

interface Props {
  value: Story;
  /** Draws a bubble in a conversation in the place of a full-width row. */
  widthConstrained?: boolean;
  style?: StyleProp<ViewStyle>;
  onMediaPreviewOpen?: (media: Attachment[]) => void;
  onDelete?: () => void;
}

const AVATAR_SIZE = 28;
const ACTIONS = ['delete'];

// Looked up for each note of a thread at each change of the store.
const selectMembersById = createMemoSelector(
  [membersSelectors.all],
  (entries) => new Map(entries.map(({ id, member }) => [id, member])),
);

const AuthorAvatar = ({ actor }: { actor: NonNullable<Story['actor']> }) => {
  const userId = actor.userId ?? '';
  const member = useAppSelector((state) => selectMembersById(state).get(userId));
  const isOnline = useSelectorFor(() => onlineMembersSelectors.loadedById(userId), [userId]);
  return member ? (
    <UserOrGroupItem
      item={member}
      size={AVATAR_SIZE}
      isOnline={isOnline}
      isAway={!!member.user.statusAway}
      style={styles.avatar}
    />
  ) : (
    <Avatar text={actor.name ?? ''} imgSrc={actor.picture} size={AVATAR_SIZE} />
  );
};

const ExternalMark = () => {
  const intl = useIntl();
  const { colors } = useTheme();
  return (
    <TlWebIcon
      name="global"
      size={14}
      color={colors.onSurfaceVariant}
      accessibilityLabel={intl.formatMessage({ id: 'entityStories.externalComment' })}
    />
  );
};

interface CommentProps extends Omit<Props, 'style' | 'onDelete'> {
  /** Offers screen readers what a long press does. */
  lineProps?: ViewProps;
}

const Comment = ({ value, widthConstrained, onMediaPreviewOpen, lineProps }: CommentProps) => {
  const { colors } = useTheme();
  const { actor, createdAt, text, textTags, attachments, external } = value;
  const hasAttachments = !!attachments?.length;
  const quiet = { color: colors.onSurfaceVariant };
  return (
    <View
      style={[
        styles.comment,
        widthConstrained
          ? [styles.bubble, { backgroundColor: colors.warnSecondaryContainer }]
          : styles.fullWidth,
        widthConstrained && hasAttachments && styles.wideBubble,
      ]}
    >
      {createdAt && !widthConstrained && (
        <View {...lineProps} style={styles.line}>
          <Text style={styles.lineText}>
            {actor && <Text style={styles.name}>{`${actor.name ?? ''} `}</Text>}
            <TimeAgo date={createdAt} withoutSuffix />
          </Text>
          {external && <ExternalMark />}
        </View>
      )}
      {text ? <NotesText text={text} textTags={textTags} /> : null}
      {hasAttachments && <Attachments attachments={attachments} onMediaPreviewOpen={onMediaPreviewOpen} />}
      {createdAt && widthConstrained && (
        <View {...lineProps} style={[styles.line, styles.footer]}>
          <Text variant="bodySmall" style={[styles.lineText, quiet]}>
            {actor?.name}
            {actor?.name && (
              <Text variant="bodySmall" style={[styles.dot, quiet]}>
                {' •'}
              </Text>
            )}
            {actor?.name && ' '}
            <TimeAgo variant="bodySmall" date={createdAt} withoutSuffix style={quiet} />
          </Text>
          {external && <ExternalMark />}
        </View>
      )}
    </View>
  );
};

/** One internal note. A long press offers to delete it, if its holder can. */
export const CommentItem = deepMemo(
  ({ value, widthConstrained = false, style, onMediaPreviewOpen, onDelete }: Props) => {
    const intl = useIntl();
    const deleteLabel = intl.formatMessage({ id: 'delete' });
    return (
      <SelectBottomSheet
        mode="custom"
        items={ACTIONS}
        renderItemLabel={() => deleteLabel}
        itemLeft="delete"
        onItemPress={() => onDelete?.()}
        bottomSheetTitle={intl.formatMessage({ id: 'storyActions.delete' })}
        base={({ onPress: open }) => {
          const offerDeletion = () => {
            triggerLightHaptic();
            open();
          };
          return (
            <Pressable
              onLongPress={onDelete && offerDeletion}
              onPress={longPressByKey(onDelete && offerDeletion)}
              android_disableSound
              // Links and pictures inside stay within reach of a screen reader.
              accessible={false}
              role={onDelete && 'group'}
              tabIndex={onDelete ? 0 : -1}
              style={[styles.row, widthConstrained && styles.fromEnd, style]}
            >
              {value.actor && <AuthorAvatar actor={value.actor} />}
              <Comment
                value={value}
                widthConstrained={widthConstrained}
                onMediaPreviewOpen={onMediaPreviewOpen}
                lineProps={
                  onDelete && {
                    accessible: true,
                    accessibilityActions: [{ name: 'longpress', label: deleteLabel }],
                    onAccessibilityAction: offerDeletion,
                  }
                }
              />
            </Pressable>
          );
        }}
      />
    );
  },
);

const styles = StyleSheet.create({
  row: { flexDirection: 'row', flexGrow: 1, flexShrink: 1, gap: 8 },
  fromEnd: { flexDirection: 'row-reverse' },
  avatar: { alignSelf: 'flex-start' },
  comment: { gap: 6, borderRadius: 8 },
  fullWidth: { flex: 1 },
  bubble: { maxWidth: '80%', flexShrink: 1, padding: 8 },
  wideBubble: { minWidth: '50%' },
  line: { flexDirection: 'row', alignItems: 'center', gap: 4 },
  lineText: { flexShrink: 1 },
  // As far from both as in the line under a message.
  dot: { letterSpacing: 4 },
  footer: { justifyContent: 'flex-end' },
  name: { fontWeight: '500' },
});
