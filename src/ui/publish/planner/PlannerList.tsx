import { type Ref, useCallback } from 'react';
import { type SectionList as NativeSectionList, StyleSheet } from 'react-native';
import { useIntl } from '@/i18n/useIntl';
import type { PublishPost } from '@/shared/records/publishPost';
import { deepMemo } from '@/ui/shared/deepMemo';
import { EmptyState } from '@/ui/shared/feedback/EmptyState';
import { SectionList } from '@/ui/shared/list/SectionList';
import { Touchable } from '@/ui/shared/Touchable';
import { PlannerPostItem } from './PlannerPostItem';

export type PlannerListSection = { date: string | Date; data: PublishPost[] };
export type PlannerListHandle = NativeSectionList<PublishPost, PlannerListSection>;

interface Props {
  plannerSections: readonly PlannerListSection[];
  loading?: boolean;
  listRef?: Ref<PlannerListHandle>;
  showPostStatus?: boolean;
  onItemPress?: (postId: string) => void;
  onRefresh?: () => void;
  onLoadMore?: () => void;
}

type RowProps = Pick<Props, 'showPostStatus' | 'onItemPress'> & { post: PublishPost };

const Row = deepMemo(({ post, showPostStatus, onItemPress }: RowProps) => (
  <Touchable onPress={onItemPress && (() => onItemPress(post.id))} style={styles.row}>
    <PlannerPostItem value={post} showPostStatus={showPostStatus} />
  </Touchable>
));

const toId = ({ id }: PublishPost) => id;

/** Posts one under the other. */
export const PlannerList = deepMemo(
  ({ plannerSections, loading, listRef, showPostStatus, onItemPress, onRefresh, onLoadMore }: Props) => {
    const { formatMessage } = useIntl();
    const renderItem = useCallback(
      ({ item }: { item: PublishPost }) => (
        <Row post={item} showPostStatus={showPostStatus} onItemPress={onItemPress} />
      ),
      [onItemPress, showPostStatus],
    );
    return (
      <SectionList
        ref={listRef}
        sections={plannerSections}
        loading={loading}
        keyExtractor={toId}
        renderItem={renderItem}
        onRefresh={onRefresh}
        onEndReached={onLoadMore}
        contentContainerStyle={styles.content}
        ListEmptyComponent={
          <EmptyState title={formatMessage({ id: 'publish.planner.plannerMyViews.empty' })} />
        }
      />
    );
  },
);

const styles = StyleSheet.create({
  content: { flexGrow: 1, paddingVertical: 4 },
  row: { paddingHorizontal: 16, paddingVertical: 6 },
});
