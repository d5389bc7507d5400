import { type NavigationProp, useNavigation } from '@react-navigation/native';
import { useCallback, useEffect, useMemo } from 'react';
import { useAnalytics } from '@/core/analytics/useAnalytics';
import { drafts } from '@/core/drafts/drafts';
import { useIntl } from '@/i18n/useIntl';
import { showAlert } from '@/platform/alert';
import { leaveScreen } from '@/screens/leaveScreen';
import type { SpaceStackParamList } from '@/screens/routes';
import type { RejectionDraft } from '@/shared/records/draft';
import type { PostState, PublishPost } from '@/shared/records/publishPost';
import type { Story } from '@/shared/records/story';
import { getPostApprovers } from '@/shared/utils/posts/postApprovals';
import { useAppSelector, useSelectorFor } from '@/store/core/hooks';
import { plannerPostsActions } from '@/store/publish/plannerPosts/actions';
import { membersSelectors } from '@/store/workspace/members/slice';
import { userSelectors } from '@/store/workspace/user/slice';
import { useSnackbar } from '@/ui/shared/feedback/useSnackbar';
import { useDecision } from './useDecision';

const isIn =
  (...states: PostState[]) =>
  (post: PublishPost | undefined): post is PublishPost =>
    !!post?.state && states.includes(post.state);

const isWaiting = isIn('APPROVAL');
const isReleased = isIn('SCHEDULED', 'QUEUED', 'SENT', 'SENT_VIA_NOTIFICATION');
const isRejected = isIn('REJECTED');
const isOnItsWay = isIn('QUEUED', 'SENT', 'SENT_VIA_NOTIFICATION');
const isRecalled = isIn('RECALLED', 'RECALLED_FROM_APPROVAL');
const isGone = (post: PublishPost | undefined) => !post || !!post.isDeleted;

const isWaitingAt = ({ approval }: PublishPost) => approval?.workflow?.currentStep?.stepNumber;
const isWaitingFor = (ids: readonly (string | undefined)[], post: PublishPost) =>
  getPostApprovers(post).some(({ id }) => ids.includes(id));

// The service may tidy up what it keeps.
const isSameText = (a: string | null | undefined, b: string | null | undefined) =>
  (a ?? '').trim() === (b ?? '').trim();

/** A colleague's rejection says nothing of this one's words. */
const hasRejected = (thread: readonly Story[], { rejectionReason, text }: RejectionDraft) => {
  const last = thread.findLast(({ type }) => type === 'postRejected');
  return (
    !!last &&
    isSameText(last.publishPostRejected?.rejectionReason, rejectionReason) &&
    isSameText(last.text, text)
  );
};

/** All that a member can decide about a post. */
export const usePostDecisions = (post: PublishPost, thread: readonly Story[]) => {
  const navigation = useNavigation<NavigationProp<SpaceStackParamList>>();
  const { formatMessage } = useIntl();
  const { track } = useAnalytics();
  const { deciding, decide } = useDecision(post);
  const [, showSent] = useSnackbar(formatMessage({ id: 'postDetail.sendNow.success' }));
  const [, showApproved] = useSnackbar(formatMessage({ id: 'postDetail.approvedByOne' }));
  const { id, state, type } = post;
  const network = post.channel?.network;

  const trackPost = useCallback(
    (event: 'Publish Post Approved' | 'Publish Post Deleted') =>
      track(event, {
        category: 'Publish Post',
        props: { socialNetwork: network, publishComposerType: type },
      }),
    [network, track, type],
  );

  const step = isWaitingAt(post);
  const memberId = useAppSelector(userSelectors.id);
  const groups = useSelectorFor(() => membersSelectors.getMemberById(memberId), [memberId])?.userGroups;
  // A group is asked as one, and any of its members answers for it.
  const own = useMemo(() => [memberId, ...(groups ?? [])], [groups, memberId]);
  const isAsked = isWaitingFor(own, post);
  const approvePost = useCallback(
    () =>
      decide('approve', plannerPostsActions.approveItem, id, {
        hasCounted: (now) => {
          if (!isWaiting(now)) return isReleased(now);
          // An administrator may go on to approve in the place of others, and must not do so unawares.
          const hasAnswered = isAsked && !isWaitingFor(own, now);
          return hasAnswered || isWaitingAt(now) !== step || !now.permission?.canApprove;
        },
        onDone: (now) => {
          trackPost('Publish Post Approved');
          // Else nothing on the page may change, and who presses again approves in the place of others.
          if (isWaiting(now)) showApproved();
        },
      }),
    [decide, id, isAsked, own, showApproved, step, trackPost],
  );

  const rejectPost = useCallback(
    (rejection: RejectionDraft) => {
      const { rejectionReason, text } = rejection;
      // Of the member who decides: by the time of the answer, another one may have signed in.
      const draft = drafts.of(id, 'rejection');
      decide(
        'reject',
        plannerPostsActions.rejectItem,
        { id, rejectionReason, text: text ?? '' },
        {
          hasCounted: (now, thread) => isRejected(now) && hasRejected(thread, rejection),
          onDone: () => {
            draft.sent(rejection);
            leaveScreen(navigation);
          },
        },
      );
    },
    [decide, id, navigation],
  );

  // Also when the answer was too slow for anyone to wait: else the same words would be there for the next version.
  useEffect(() => {
    const { value } = drafts.of(id, 'rejection');
    if (value && isRejected(post) && hasRejected(thread, value)) drafts.of(id, 'rejection').sent(value);
  }, [id, post, thread]);

  const recallPost = useCallback(
    () => decide('recall', plannerPostsActions.recallItem, id, { hasCounted: isRecalled }),
    [decide, id],
  );

  const sendNow = useCallback(
    () =>
      decide('sendNow', plannerPostsActions.sendNowItem, id, {
        // Some went out before, as a reminder to publish them by hand.
        hasCounted: (now) => isOnItsWay(now) && now.state !== state,
        // The network can refuse it at once.
        onDone: (now) => {
          if (now?.state !== 'FAILED') showSent();
        },
      }),
    [decide, id, showSent, state],
  );

  const deletePost = useCallback(
    () =>
      decide('delete', plannerPostsActions.deleteItem, id, {
        hasCounted: isGone,
        onDone: () => {
          leaveScreen(navigation);
          trackPost('Publish Post Deleted');
        },
      }),
    [decide, id, navigation, trackPost],
  );

  const confirmSendNow = useCallback(
    () =>
      showAlert({
        title: formatMessage({ id: 'postDetail.sendNow.alert.title' }),
        message: formatMessage({ id: 'postDetail.sendNow.alert.message' }),
        buttons: [
          { text: formatMessage({ id: 'cancel' }), style: 'cancel' },
          { text: formatMessage({ id: 'confirm' }), onPress: sendNow },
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
