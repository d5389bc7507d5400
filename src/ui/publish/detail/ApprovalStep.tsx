import { Fragment } from 'react';
import { StyleSheet, View } from 'react-native';
import { useIntl } from '@/i18n/useIntl';
import type { ApprovalWorkflowStep, CurrentApprovalStep, PostApprover } from '@/shared/records/publishPost';
import { isCompletedApprovalStep, isCurrentApprovalStep } from '@/shared/utils/posts/postApprovals';
import { Divider } from '@/ui/shared/Divider';
import { deepMemo } from '@/ui/shared/deepMemo';
import { TlWebIcon } from '@/ui/shared/icon/TlWebIcon';
import { Text } from '@/ui/shared/Text';
import { useTextScale } from '@/ui/shared/theme/textScale';
import { useTheme } from '@/ui/shared/theme/useTheme';
import { Approver } from './Approver';

interface Props {
  steps: readonly ApprovalWorkflowStep[];
  currentStep?: CurrentApprovalStep | null;
  /** Those who have still to decide on the current step. */
  approvers: readonly PostApprover[];
}

interface BadgeProps {
  stepNumber: number;
  currentStep: Props['currentStep'];
}

const Badge = ({ stepNumber, currentStep }: BadgeProps) => {
  const { formatNumber } = useIntl();
  const { colors } = useTheme();
  const size = 24 * useTextScale();
  const circle = { width: size, height: size, borderRadius: size / 2 };
  if (isCompletedApprovalStep(stepNumber, currentStep)) {
    return (
      <View style={[styles.badge, circle, { backgroundColor: colors.onWarnSecondary }]}>
        <TlWebIcon name="close-conversation" size={16} color={colors.warnSecondary} />
      </View>
    );
  }
  const isCurrent = isCurrentApprovalStep(stepNumber, currentStep);
  return (
    <View
      style={[
        styles.badge,
        circle,
        { backgroundColor: isCurrent ? colors.warnSecondary : colors.surfaceVariant },
      ]}
    >
      <Text
        variant="labelMedium"
        style={{ color: isCurrent ? colors.onWarnSecondary : colors.onSurfaceVariant }}
      >
        {formatNumber(stepNumber + 1)}
      </Text>
    </View>
  );
};

/** The steps of an approval workflow: those done, the one that the post waits at, and those to come. */
export const ApprovalStep = deepMemo(({ steps, currentStep, approvers }: Props) => (
  <View style={styles.steps}>
    {steps.map(({ id, stepNumber, name }, index) => (
      <Fragment key={id}>
        {index > 0 && <Divider />}
        <View style={styles.line}>
          <Badge stepNumber={stepNumber} currentStep={currentStep} />
          <Text style={styles.name}>{name}</Text>
        </View>
        {isCurrentApprovalStep(stepNumber, currentStep) && (
          <View style={styles.approvers}>
            {currentStep?.approvedBy?.map((approver) => (
              <Approver key={approver.id} approver={approver} isApproved />
            ))}
            {approvers.map((approver) => (
              <Approver key={approver.id} approver={approver} isApproved={false} />
            ))}
          </View>
        )}
      </Fragment>
    ))}
  </View>
));

const styles = StyleSheet.create({
  steps: { gap: 8 },
  line: { flexDirection: 'row', alignItems: 'center', gap: 8 },
  badge: { alignItems: 'center', justifyContent: 'center' },
  name: { flex: 1 },
  approvers: { flexDirection: 'row', flexWrap: 'wrap', gap: 8 },
});
