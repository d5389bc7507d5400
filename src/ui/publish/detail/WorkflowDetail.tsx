import { useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { useIntl } from '@/i18n/useIntl';
import type { PublishPost } from '@/shared/records/publishPost';
import { getPostApprovalWorkflow, getPostApprovers } from '@/shared/utils/posts/postApprovals';
import { deepMemo } from '@/ui/shared/deepMemo';
import { Text } from '@/ui/shared/Text';
import { useTheme } from '@/ui/shared/theme/useTheme';
import { ApprovalStep } from './ApprovalStep';

/** How far a post has come in its approval workflow, and who is asked. */
export const WorkflowDetail = deepMemo(({ value }: { value: PublishPost }) => {
  const { formatMessage } = useIntl();
  const { colors } = useTheme();
  const [isExpanded, setExpanded] = useState(false);
  const workflow = getPostApprovalWorkflow(value);
  if (!workflow) return null;
  const { currentStep, steps, stepsCount, name } = workflow;
  const { stepNumber = 0, name: stepName, counts } = currentStep ?? {};
  return (
    <View style={styles.column}>
      <View style={styles.line}>
        <Text>
          <Text>
            {formatMessage(
              { id: 'publish.postDetail.pendingApproval.approvalStepDetail' },
              { workflowName: name ?? '', currentStep: stepNumber + 1, steps: stepsCount ?? 0 },
            )}
          </Text>
          {stepName ? (
            <>
              {' • '}
              <Text>{stepName}</Text>
            </>
          ) : null}
          {counts && (
            <>
              {' • '}
              <Text>
                {formatMessage(
                  { id: 'publish.postDetail.pendingApproval.count' },
                  { pending: counts.pending ?? 0, total: counts.total ?? 0 },
                )}
              </Text>
            </>
          )}
        </Text>
        <Text
          accessibilityRole="button"
          aria-expanded={isExpanded}
          onPress={() => setExpanded(!isExpanded)}
          style={[styles.toggle, { color: colors.primary }]}
        >
          {isExpanded ? formatMessage({ id: 'seeLess' }) : formatMessage({ id: 'seeMore' }, { type: true })}
        </Text>
      </View>
      {isExpanded && (
        <ApprovalStep steps={steps ?? []} currentStep={currentStep} approvers={getPostApprovers(value)} />
      )}
    </View>
  );
});

const styles = StyleSheet.create({
  column: { gap: 8 },
  line: { flexDirection: 'row', flexWrap: 'wrap', alignItems: 'center', columnGap: 8 },
  toggle: { paddingVertical: 12, minWidth: 44 },
});
