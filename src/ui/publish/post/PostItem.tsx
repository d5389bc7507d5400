/*
 * Draws one post as a card and chooses its body by `showMeta` and the post's type. With
 * `showMeta`, a post of whatever type gets the channel header, its name and a line with kind and
 * author. Without it, the type 'post' gets the same header above its full content, while
 * 'twitterThreads' and 'stories' go to their network previews, which stand without this header.
 * The conditions exclude one another, so a card holds one body at most. All of them render inside
 * `RecordBoundary`, which is given the same post.
 */
import { StyleSheet, View } from 'react-native';
import type { Attachment } from '@/shared/records/attachment';
import type { PublishPost } from '@/shared/records/publishPost';
import { getPostTypeIcon } from '@/shared/utils/posts/postContent';
import { Card } from '@/ui/shared/Card';
import { SnAvatar } from '@/ui/shared/channels/SnAvatar';
import { deepMemo } from '@/ui/shared/deepMemo';
import { RecordBoundary } from '@/ui/shared/feedback/RecordBoundary';
import { TlWebIcon } from '@/ui/shared/icon/TlWebIcon';
import { Text } from '@/ui/shared/Text';
import { PostContent } from './PostContent';
import { PostStatusLabel } from './PostStatusLabel';
import { Instagram } from './previews/Instagram';
import { Twitter } from './previews/twitter/Twitter';

/**
 * Both flags default to false, so a bare `value` shows the full content without a status. The
 * status is drawn by the header, so `showPostStatus` changes nothing for threads and stories
 * unless `showMeta` is set too.
 */
interface Props {
  value: PublishPost;
  /** Only what tells the post from others: channel, name, kind and author. */
  showMeta?: boolean;
  showPostStatus?: boolean;
  /** Receives all media when the tile is tapped. */
  onMediaPreviewOpen?: (media: Attachment[]) => void;
}

/**
 * An empty `externalName` falls through to `name`, because `||` skips empty strings where `??`
 * would keep them. The channel may be missing: then the avatar is left out and the title stays
 * empty, but the row and its status remain.
 */
const Header = ({ value, showPostStatus }: Pick<Props, 'value' | 'showPostStatus'>) => {
  const { channel, state, isDeleted } = value;
  return (
    <View style={styles.header}>
      {channel && <SnAvatar icon={channel.icon} network={channel.network} size={28} />}
      <Text variant="titleMedium" numberOfLines={1} style={styles.channel}>
        {channel?.externalName || channel?.name}
      </Text>
      {showPostStatus && (
        <View style={styles.status}>
          <PostStatusLabel state={state} isDeleted={isDeleted} />
        </View>
      )}
    </View>
  );
};

/**
 * Icon and author are independent, and either may be missing. The author's test ends in null
 * rather than `&&`, since an empty name would otherwise be left as a bare string in a `View`, and
 * React Native wants strings inside `Text`.
 */
const Meta = ({ value }: Pick<Props, 'value'>) => {
  const icon = getPostTypeIcon(value);
  return (
    <View style={styles.meta}>
      {icon && <TlWebIcon name={icon} size={16} />}
      {value.actor?.name ? (
        <Text variant="bodySmall" numberOfLines={1} style={styles.title}>
          {` | ${value.actor.name}`}
        </Text>
      ) : null}
    </View>
  );
};

/** A post of the planner as a card. */
export const PostItem = deepMemo(
  ({ value, showMeta = false, showPostStatus = false, onMediaPreviewOpen }: Props) => (
    <Card elevation={2}>
      <RecordBoundary value={value}>
        {(showMeta || value.type === 'post') && (
          <View style={styles.body}>
            <Header value={value} showPostStatus={showPostStatus} />
            {showMeta ? (
              <>
                {value.name ? <Text numberOfLines={1}>{value.name}</Text> : null}
                <Meta value={value} />
              </>
            ) : (
              <PostContent value={value} onMediaPreviewOpen={onMediaPreviewOpen} />
            )}
          </View>
        )}
        {!showMeta && value.type === 'twitterThreads' && <Twitter value={value} />}
        {!showMeta && value.type === 'stories' && <Instagram value={value} />}
      </RecordBoundary>
    </Card>
  ),
);

/**
 * The 88 of `channel` decides when the status wraps. In a row 256 wide, the avatar (28), two gaps
 * (8 each) and 88 take 132, so a status wider than 124 moves to the next line. The automatic
 * margin keeps it at the end of either line.
 */
const styles = StyleSheet.create({
  body: { padding: 12, gap: 8 },
  // In large letters a long status goes below the channel: of a shorter name nobody would know whose it is.
  header: { flexDirection: 'row', flexWrap: 'wrap', alignItems: 'center', gap: 8 },
  channel: { flexGrow: 1, flexShrink: 1, flexBasis: 88 },
  status: { marginStart: 'auto' },
  title: { flex: 1 },
  meta: { flexDirection: 'row', alignItems: 'center', gap: 2 },
});
