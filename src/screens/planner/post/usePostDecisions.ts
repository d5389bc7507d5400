import type { NavigationProp } from '@react-navigation/native';
import { useCallback, useEffect } from 'react';
import { useAnalytics } from '@/core/analytics/useAnalytics';
import { drafts } from '@/core/drafts/drafts';
import { useNavigation } from '@/core/hooks/page';
import { useIntl } from '@/i18n/useIntl';
import { showAlert } from '@/platform/alert';
import { leaveScreen } from '@/screens/leaveScreen';
import type { SpaceStackParamList } from '@/screens/routes';
import type { RejectionDraft } from '@/shared/records/draft';
import type { PublishPost } from '@/shared/records/publishPost';
import type { Story } from '@/shared/records/story';
import { plannerPostsActions } from '@/store/publish/plannerPosts/actions';
import { useSnackbar } from '@/ui/shared/feedback/useSnackbar';
import { isRejectedWith, isWaiting, mayApproveForOthers } from './hasCounted';
import { useDecision } from './useDecision';

/** What is told there would be taken for that one's. */
const isAtAnotherPost = (navigation: NavigationProp<SpaceStackParamList>, postId: string) => {
  const { routes, index } = navigation.getState();
  const front = routes[index];
  return front?.name === 'PostDetail' && (front.params as { postId?: string }).postId !== postId;
};

/** All that a member can decide about a post. */
export const usePostDecisions = (post: PublishPost, thread: readonly Story[], onDeleted?: () => void) => {
  const navigation = useNavigation<NavigationProp<SpaceStackParamList>>();
  const { formatMessage } = useIntl();
  const { track } = useAnalytics();
  const { deciding, decide } = useDecision(post);
  const [, showSent] = useSnackbar(formatMessage({ id: 'postDetail.sendNow.success' }));
  const approvedText = formatMessage({ id: 'postDetail.approvedByOne' });
  const [, showApproved] = useSnackbar(approvedText);
  const { id, type } = post;
  const network = post.channel?.network;

  const trackPost = useCallback(
    (event: 'Publish Post Approved' | 'Publish Post Deleted') =>
      track(event, {
        category: 'Publish Post',
        props: { socialNetwork: network, publishComposerType: type },
      }),
    [network, track, type],
  );

  const approvePost = useCallback(
    () =>
      decide('approve', plannerPostsActions.approveItem, id, (now) => {
        trackPost('Publish Post Approved');
        if (mayApproveForOthers(now)) return approvedText;
        // Over another post, it would be taken for that one's.
        if (isWaiting(now) && navigation.isFocused()) showApproved();
        return undefined;
      }),
    [approvedText, decide, id, navigation, showApproved, trackPost],
  );

  const rejectPost = useCallback(
    (rejection: RejectionDraft) => {
      const { rejectionReason, text } = rejection;
      // Of the member who decides: by the time of the answer, another one may have signed in.
      const draft = drafts.of(id, 'rejection');
      decide('reject', plannerPostsActions.rejectItem, { id, rejectionReason, text: text ?? '' }, () => {
        draft.sent(rejection);
        leaveScreen(navigation);
      });
    },
    [decide, id, navigation],
  );

  // Also when the answer was too slow for anyone to wait: else the same words would be there for the next version.
  useEffect(() => {
    const draft = drafts.of(id, 'rejection');
    if (draft.value && isRejectedWith(draft.value, post, thread)) draft.sent(draft.value);
  }, [id, post, thread]);

  const recallPost = useCallback(() => decide('recall', plannerPostsActions.recallItem, id), [decide, id]);

  const sendNow = useCallback(
    () =>
      decide('sendNow', plannerPostsActions.sendNowItem, id, (now) => {
        // The network can refuse it at once.
        if (now?.state !== 'FAILED' && !isAtAnotherPost(navigation, id)) showSent();
        return undefined;
      }),
    [decide, id, navigation, showSent],
  );

  const deletePost = useCallback(
    () =>
      decide('delete', plannerPostsActions.deleteItem, id, () => {
        drafts.editOf(id).write({});
        if (navigation.isFocused()) onDeleted?.();
        leaveScreen(navigation);
        trackPost('Publish Post Deleted');
      }),
    [decide, id, navigation, onDeleted, trackPost],
  );

  const confirmSendNow = useCallback(
    () =>
      showAlert({
        title: formatMessage({ id: 'postDetail.sendNow.alert.title' }),
        message: formatMessage({ id: 'postDetail.sendNow.alert.message' }),
        buttons: [
          { text: formatMessage({ id: 'cancel' }), style: 'cancel' },
          { text: formatMessage({ id: 'confirm' }), style: 'default', onPress: sendNow },
        ],
        cancelable: true,
      }),
    [formatMessage, sendNow],
  );

  const confirmDeletePost = useCallback(
    () =>
      showAlert({
        title: formatMessage({ id: 'postDetail.deletePost.alert.title' }),
        message: formatMessage({ id: 'postDetail.deletePost.alert.message' }),
        buttons: [
          { text: formatMessage({ id: 'cancel' }), style: 'cancel' },
          { text: formatMessage({ id: 'delete' }), style: 'destructive', onPress: deletePost },
        ],
        cancelable: true,
      }),
    [deletePost, formatMessage],
  );

  return { deciding, approvePost, rejectPost, recallPost, sendNow, confirmSendNow, confirmDeletePost };
};
