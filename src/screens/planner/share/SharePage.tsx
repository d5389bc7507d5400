import type { NavigationProp } from '@react-navigation/native';
import { type ReactNode, useCallback, useRef } from 'react';
import { ScrollView, StyleSheet, View } from 'react-native';
import { useNavigation, useRoute } from '@/core/hooks/page';
import type { PlainMessageId } from '@/i18n/messageTypes';
import { useIntl } from '@/i18n/useIntl';
import type { PublishPost } from '@/shared/records/publishPost';
import { useSelectorFor } from '@/store/core/hooks';
import { plannerPostsSelectors } from '@/store/publish/plannerPosts/slice';
import { PostItem } from '@/ui/publish/post/PostItem';
import { ActivityIndicator, ActivityIndicatorPage } from '@/ui/shared/feedback/ActivityIndicator';
import { PageAppbar } from '@/ui/shared/page/PageAppbar';
import { ScreenWrapper } from '@/ui/shared/page/ScreenWrapper';
import { leaveScreen } from '../../leaveScreen';
import type { SpaceStackParamList } from '../../routes';
import { SnackbarsAbove } from '../../SnackbarsAbove';
import { useOwnSpace } from '../../space/useOwnSpace';
import { useLeaveWhenFailed } from '../../useLeaveWhenFailed';
import { useFetchPostDetail } from '../post/useFetchPostDetail';
import { useSyncPlannerPosts } from '../useSyncPlannerPosts';

interface Props {
  postId: string;
  title: PlainMessageId;
  /** Takes the place of the post's card. */
  renderPost?: (post: PublishPost) => ReactNode;
  /** What the member does with the post, below it. */
  renderActions: (post: PublishPost) => ReactNode;
}

/** No text changes any more once its post is out. */
const isOut = ({ state }: PublishPost) => !state || state === 'SENT' || state === 'SENT_VIA_NOTIFICATION';

/** A post that the member shares by hand. */
export const SharePage = ({ postId, title, renderPost, renderActions }: Props) => {
  const navigation = useNavigation<NavigationProp<SpaceStackParamList>>();
  const { formatMessage } = useIntl();
  const post = useSelectorFor(() => plannerPostsSelectors.itemById(postId), [postId]);
  const read = useSelectorFor(() => plannerPostsSelectors.read(postId), [postId]);
  const firstRead = useRef<object>(undefined);
  if (read?.loading) firstRead.current ??= read.action;
  useLeaveWhenFailed(useFetchPostDetail(postId));
  useSyncPlannerPosts();
  const isAtHome = useOwnSpace(post?.spaceId, useRoute().name, { postId });
  const leave = useCallback(() => leaveScreen(navigation), [navigation]);
  if (!post || !isAtHome) return <ActivityIndicatorPage />;
  // A reminder can open what was read before its last change, which nobody may share. Later reads hold back nothing.
  const isOutdated = !isOut(post) && !!read?.loading && read.action === firstRead.current;
  return (
    <>
      <PageAppbar title={formatMessage({ id: title })} onBackPress={leave} />
      <ScreenWrapper withScrollView={false}>
        {renderPost?.(post) ?? (
          <ScrollView contentContainerStyle={styles.post}>
            <PostItem value={post} />
          </ScrollView>
        )}
        <SnackbarsAbove>
          <View style={styles.actions}>{isOutdated ? <ActivityIndicator /> : renderActions(post)}</View>
        </SnackbarsAbove>
      </ScreenWrapper>
    </>
  );
};

const styles = StyleSheet.create({
  post: { padding: 16 },
  actions: { padding: 16, gap: 12 },
});
