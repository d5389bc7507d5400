import type { NavigationProp } from '@react-navigation/native';
import type { NativeStackScreenProps } from '@react-navigation/native-stack';
import { useCallback, useRef } from 'react';
import { onPage, useNavigation } from '@/core/hooks/page';
import { type NavigationGuardState, NavigationGuardStateType } from '@/core/hooks/useNavigationGuardState';
import { useSelectorFor } from '@/store/core/hooks';
import { plannerPostsSelectors } from '@/store/publish/plannerPosts/slice';
import { deepMemo } from '@/ui/shared/deepMemo';
import { ActivityIndicatorPage } from '@/ui/shared/feedback/ActivityIndicator';
import { leaveScreen } from '../../leaveScreen';
import type { SpaceStackParamList } from '../../routes';
import { useOwnSpace } from '../../space/useOwnSpace';
import { useHeldWhileWriting } from '../../useHeldWhileWriting';
import { useLeaveWhenFailed } from '../../useLeaveWhenFailed';
import { PostPage } from './PostPage';
import { useRunningDecision } from './useDecision';
import { useFetchPostDetail } from './useFetchPostDetail';

type Props = NativeStackScreenProps<SpaceStackParamList, 'PostDetail'>;

const PENDING: NavigationGuardState = { type: NavigationGuardStateType.pending };

const PostResolver = ({ postId }: { postId: string }) => {
  const post = useSelectorFor(() => plannerPostsSelectors.itemById(postId), [postId]);
  const fetched = useFetchPostDetail(postId);
  // While the member deletes it themselves, that it is gone is no news. The answer may be late, and they can go on meanwhile.
  const isDeleting = useRunningDecision(postId) === 'delete';
  const { held, guard } = useHeldWhileWriting(postId, post, isDeleting ? PENDING : fetched, isDeleting);
  // Whoever has deleted it is led back by that already.
  const isDeleted = useRef(false);
  const navigation = useNavigation<NavigationProp<SpaceStackParamList>>();
  useLeaveWhenFailed(guard, () => {
    if (!isDeleted.current) leaveScreen(navigation);
    isDeleted.current = false;
  });
  const noteDeletion = useCallback(() => {
    isDeleted.current = true;
  }, []);
  const isAtHome = useOwnSpace(post?.spaceId, 'PostDetail', { postId });
  return held && isAtHome ? <PostPage post={held} onDeleted={noteDeletion} /> : <ActivityIndicatorPage />;
};

/** Opens one post, or leads back when it cannot be had. */
export const PostDetailPage = onPage(
  deepMemo(({ route }: Props) => {
    const { postId } = (route.params ?? {}) as Partial<SpaceStackParamList['PostDetail']>;
    return postId ? <PostResolver key={postId} postId={postId} /> : <ActivityIndicatorPage />;
  }),
);
