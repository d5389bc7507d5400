import { StyleSheet, View } from 'react-native';
import type { Attachment } from '@/shared/records/attachment';
import type { Member } from '@/shared/records/member';
import type { Story } from '@/shared/records/story';
import { deepMemo } from '../deepMemo';
import { CommentItem } from '../notes/CommentItem';
import { BlockItem } from './BlockItem';
import { InlineItem } from './InlineItem';
import { MiniItem } from './MiniItem';
import { PostBoostStoryItem } from './PostBoostStoryItem';
import { PostRejectedStoryItem } from './PostRejectedStoryItem';
import { PostStepApprovedStoryItem } from './PostStepApprovedStoryItem';

interface Props {
  value: Story;
  /** Gives the names behind user ids. */
  users?: readonly Member[];
  onMediaPreviewOpen?: (media: Attachment[]) => void;
  onDelete?: () => void;
}

const Item = ({ value, users, onMediaPreviewOpen, onDelete }: Props) => {
  switch (value.type) {
    case 'assetCreated':
    case 'postCreated':
    case 'postRecalled':
    case 'postApproved':
      return <BlockItem value={value} />;
    case 'postPublished':
    case 'postFailed':
    case 'postApprovalExpired':
      return <InlineItem value={value} />;
    case 'postDeliveryTypeNotification':
      return <InlineItem value={value} users={users} />;
    case 'postRejected':
      return <PostRejectedStoryItem value={value} />;
    case 'postAprWorkStepApproved':
      return <PostStepApprovedStoryItem value={value} />;
    case 'assetUpdated':
    case 'postUpdated':
      return <MiniItem value={value} users={users} />;
    case 'commentAdded':
      return <CommentItem value={value} onMediaPreviewOpen={onMediaPreviewOpen} onDelete={onDelete} />;
    case 'postBoosted':
      return <PostBoostStoryItem value={value} />;
    case 'postBoostFailed':
      return <PostBoostStoryItem value={value} isFailed />;
    default:
      return null;
  }
};

/** One entry of an activity feed, drawn by its kind. */
export const StoryItem = deepMemo((props: Props) => (
  <View style={styles.row}>
    <Item {...props} />
  </View>
));

const styles = StyleSheet.create({ row: { flexDirection: 'row', paddingVertical: 8 } });
