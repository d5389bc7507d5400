import { StyleSheet, View } from 'react-native';
import { useIntl } from '@/i18n/useIntl';
import type { RejectionDraft } from '@/shared/records/draft';
import type { PostDecision } from '@/shared/records/postDecision';
import type { PublishPost } from '@/shared/records/publishPost';
import type { PublishRejectionReason } from '@/shared/records/publishRejectionReason';
import { Button } from '@/ui/shared/buttons/Button';
import { deepMemo } from '@/ui/shared/deepMemo';
import { Text } from '@/ui/shared/Text';
import { useTheme } from '@/ui/shared/theme/useTheme';
import { RejectPostBottomSheet } from './RejectPostBottomSheet';
import { useReadPress } from './useReadPress';
import { WorkflowDetail } from './WorkflowDetail';

export interface ApprovalActionbarProps {
  value: PublishPost;
  onApprove: () => void;
  rejectionReasons: readonly PublishRejectionReason[];
  onReject: (rejection: RejectionDraft) => void;
  /** The record that keeps what is written for a rejection. Without it, such words go with their sheet. */
  draftId?: string;
  /** The decision that is on its way. */
  deciding?: PostDecision;
  /** False while another page lies over this one. */
  isInFront?: boolean;
}

/**
 * Tells that a post waits for approval, and lets those decide who are asked. When somebody else was faster only the bar
 * goes: the words for a rejection stay before the member who writes them.
 */
export const ApprovalActionbar = deepMemo(
  ({
    value,
    onApprove,
    rejectionReasons,
    onReject,
    draftId,
    deciding,
    isInFront = true,
  }: ApprovalActionbarProps) => {
    const { formatMessage } = useIntl();
    const { colors } = useTheme();
    const { state, approval, permission, updatedAt } = value;
    const isWaiting = state === 'APPROVAL';
    const canDecide = isWaiting && !!permission?.canApprove;

    const whenRead = useReadPress(value, isInFront);

    const look = {
      mode: 'outlined',
      textColor: colors.onWarnSecondaryContainer,
      disabled: !!deciding,
      style: styles.button,
    } as const;
    const draw = (openRejection: () => void) =>
      isWaiting && (
        <View style={[styles.bar, { backgroundColor: colors.warnSecondaryContainer }]}>
          <Text variant="bodyLarge">{formatMessage({ id: 'publish.postDetail.pendingApproval.title' })}</Text>
          {approval?.type === 'WORKFLOW' && <WorkflowDetail value={value} />}
          {canDecide && (
            <View style={styles.buttons}>
              <Button {...look} loading={deciding === 'reject'} {...whenRead(openRejection)}>
                {formatMessage({ id: 'publish.postDetail.pendingApproval.actions.reject' })}
              </Button>
              <Button
                {...look}
                textColor={colors.onWarnSecondary}
                buttonColor={deciding ? undefined : colors.warnSecondary}
                loading={deciding === 'approve'}
                {...whenRead(onApprove)}
              >
                {formatMessage({ id: 'publish.postDetail.pendingApproval.approvalStep' })}
              </Button>
            </View>
          )}
        </View>
      );
    return (
      <RejectPostBottomSheet
        postId={draftId}
        version={updatedAt}
        canReject={canDecide}
        isDeciding={!!deciding}
        isInFront={isInFront}
        rejectionReasons={rejectionReasons}
        onReject={onReject}
        anchor={draw}
      />
    );
  },
);

const styles = StyleSheet.create({
  bar: { padding: 16, gap: 12 },
  buttons: { flexDirection: 'row', gap: 12 },
  button: { flex: 1 },
});
