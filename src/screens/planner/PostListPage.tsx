import type { NativeStackScreenProps } from '@react-navigation/native-stack';
import { useEffect, useMemo, useRef } from 'react';
import { onPage } from '@/core/hooks/page';
import { useIntl } from '@/i18n/useIntl';
import type { PublishPost } from '@/shared/records/publishPost';
import { dateFormatted } from '@/shared/utils/dateTexts';
import { sortByPostScheduleDate } from '@/shared/utils/posts/postSchedule';
import { useAppDispatch, useAppSelector } from '@/store/core/hooks';
import { plannerPostsActions } from '@/store/publish/plannerPosts/actions';
import { plannerPostsSelectors } from '@/store/publish/plannerPosts/slice';
import { spacesSelectors } from '@/store/workspace/spaces/slice';
import { CreatePostButton } from '@/ui/publish/planner/CreatePostButton';
import { PlannerList } from '@/ui/publish/planner/PlannerList';
import { deepMemo } from '@/ui/shared/deepMemo';
import { PageAppbar } from '@/ui/shared/page/PageAppbar';
import { ScreenWrapper } from '@/ui/shared/page/ScreenWrapper';
import type { SpaceStackParamList } from '../routes';
import { toDayWithYear } from './dayTexts';
import { useCreatePost } from './useCreatePost';
import { useOpenPost } from './useOpenPost';
import { useSyncPlannerPosts } from './useSyncPlannerPosts';

const NO_POSTS: PublishPost[] = [];

/** What no list has named since may have been deleted, or have another state only: the service tells. */
const useReadDoubtful = (posts: readonly PublishPost[]) => {
  const dispatch = useAppDispatch();
  const staleIds = useAppSelector(plannerPostsSelectors.staleIds);
  const asked = useRef(new Set<string>()).current;
  useEffect(() => {
    for (const { id } of posts) {
      if (!staleIds[id] || asked.has(id)) continue;
      asked.add(id);
      dispatch(plannerPostsActions.fetchItem(id, { restart: true }));
    }
  }, [asked, dispatch, posts, staleIds]);
};

/** All posts of one day, whichever list of the planner they came with. */
export const PostListPage = onPage(
  deepMemo(({ navigation, route }: NativeStackScreenProps<SpaceStackParamList, 'PostList'>) => {
    useSyncPlannerPosts();
    const { locale } = useIntl();
    const day = dateFormatted(route.params.date);
    const spaceId = useAppSelector(spacesSelectors.currentItemId);
    const ofDay = useAppSelector(plannerPostsSelectors.groupByDate)[day] ?? NO_POSTS;
    const posts = useMemo(() => ofDay.filter((post) => post.spaceId === spaceId), [ofDay, spaceId]);
    const sections = useMemo(() => {
      // The posts came with several lists, each in its own order, and one that is read anew goes to the end. Those of the
      // same minute must not change places under a finger.
      const steady = [...posts].sort((one, other) => (one.id < other.id ? -1 : 1));
      return posts.length > 0 ? [{ date: day, data: sortByPostScheduleDate(steady, 'asc') }] : [];
    }, [day, posts]);
    useReadDoubtful(posts);
    const createPost = useCreatePost('plannerListView');
    const openPost = useOpenPost();
    return (
      <>
        <PageAppbar title={toDayWithYear(day, locale)} onBackPress={navigation.goBack}>
          <CreatePostButton onPress={createPost} />
        </PageAppbar>
        <ScreenWrapper withScrollView={false}>
          <PlannerList plannerSections={sections} showPostStatus onItemPress={openPost} />
        </ScreenWrapper>
      </>
    );
  }),
);
