import { useRef } from 'react';
import { StyleSheet, View } from 'react-native';
import { useIntl } from '@/i18n/useIntl';
import { SectionRetryRow } from '@/ui/engage/SectionRetryRow';
import { PlannerActionbar } from '@/ui/publish/planner/PlannerActionbar';
import { PlannerList, type PlannerListHandle } from '@/ui/publish/planner/PlannerList';
import { deepMemo } from '@/ui/shared/deepMemo';
import { useTopOnTabPress } from '../../useTopOnTabPress';
import { PostsErrorState } from '../PostsErrorState';
import { useListPosts } from './useListPosts';

/** The posts of one of the planner's lists, such as drafts or those that failed. */
export const List = deepMemo(() => {
  const { formatMessage } = useIntl();
  const list = useListPosts();
  const { currentPlannerViewId, failedLoad, sortOption, viewFilter } = list;
  const scroll = useRef<PlannerListHandle>(null);
  useTopOnTabPress(scroll);
  return (
    <View style={styles.column}>
      {list.actionBarVisible && currentPlannerViewId && (
        <PlannerActionbar
          plannerView={currentPlannerViewId}
          value={{ sortOption: sortOption ?? undefined, viewFilter }}
          onUpdate={list.onPlannerActionbarUpdate}
        />
      )}
      {failedLoad === 'refresh' ? (
        <PostsErrorState onRetry={list.tryAgain} />
      ) : (
        <PlannerList
          plannerSections={list.plannerSections}
          loading={list.plannerPostsLoading || list.isExpecting}
          listRef={scroll}
          onRefresh={list.fetchPostsForced}
          onLoadMore={list.onLoadMore}
          onItemPress={list.openPostDetails}
        />
      )}
      {failedLoad === 'more' && (
        <SectionRetryRow
          description={formatMessage({ id: 'planner.loadFailed' }, { failedLoad })}
          onRetry={list.tryAgain}
        />
      )}
    </View>
  );
});

const styles = StyleSheet.create({ column: { flex: 1 } });
