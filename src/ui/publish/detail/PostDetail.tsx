import { StyleSheet, View } from 'react-native';
import { useIntl } from '@/i18n/useIntl';
import type { Attachment } from '@/shared/records/attachment';
import type { Story } from '@/shared/records/story';
import type { Tag, Tagging } from '@/shared/records/tag';
import { Divider } from '@/ui/shared/Divider';
import { deepMemo } from '@/ui/shared/deepMemo';
import { TagSelect } from '@/ui/shared/tags/TagSelect';
import { ApprovalActionbar, type ApprovalActionbarProps } from './ApprovalActionbar';
import { Insights } from './Insights';
import { NoticeBar } from './NoticeBar';
import { Preview } from './Preview';
import { Schedule } from './Schedule';

interface Props extends ApprovalActionbarProps {
  postTaggings: readonly Tagging[];
  /** Those that can be chosen. */
  tags: readonly Tag[];
  failedStory?: Story;
  /** Without it, the tags cannot be changed. */
  onTagsUpdate?: (tagIds: string[]) => void;
  onMediaPreviewOpen: (media: Attachment[]) => void;
  onRetry: (postId: string) => void;
}

/** A post with all that is known about it, above its thread. */
export const PostDetail = deepMemo(
  ({ postTaggings, tags, failedStory, onTagsUpdate, onMediaPreviewOpen, onRetry, ...approval }: Props) => {
    const { formatMessage } = useIntl();
    const { value, deciding, isInFront } = approval;
    return (
      <>
        <NoticeBar {...{ value, failedStory, deciding, isInFront }} onRetryNow={onRetry} />
        <ApprovalActionbar {...approval} />
        <View style={styles.column}>
          <View style={styles.block}>
            <Schedule value={value} />
          </View>
          <Divider />
          <View>
            <TagSelect
              title={formatMessage({ id: 'publish.postDetail.tags.label' })}
              tags={tags}
              taggings={postTaggings}
              onChange={onTagsUpdate}
              disabled={!onTagsUpdate}
              contentStyle={styles.block}
            />
          </View>
          <Divider />
          <View style={styles.block}>
            <Preview value={value} onMediaPreviewOpen={onMediaPreviewOpen} />
          </View>
          <Divider />
          {value.state === 'SENT' && value.insights && (
            <>
              <View style={styles.block}>
                <Insights value={value} />
              </View>
              <Divider />
            </>
          )}
        </View>
      </>
    );
  },
);

const styles = StyleSheet.create({
  column: { gap: 12, paddingVertical: 12 },
  block: { paddingHorizontal: 16 },
});
