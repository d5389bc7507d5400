import { StyleSheet, View } from 'react-native';
import { useIntl } from '@/i18n/useIntl';
import type { ApprovalWorkflow } from '@/shared/records/approvalWorkflow';
import { deepMemo } from '@/ui/shared/deepMemo';
import { SelectBottomSheet } from '@/ui/shared/selectList/SelectBottomSheet';
import type { ComposeFieldProps } from '../../shared/ComposeFieldProps';

interface Props extends ComposeFieldProps<string> {
  approvalWorkflows: readonly ApprovalWorkflow[];
}

/** The steps that the post has to pass. */
export const Workflow = deepMemo(({ value, onChange, disabled, approvalWorkflows }: Props) => {
  const { formatMessage } = useIntl();
  return (
    <View style={styles.field}>
      <SelectBottomSheet<ApprovalWorkflow>
        mode="select"
        base={approvalWorkflows.find(({ id }) => id === value)?.name}
        baseProps={{ label: formatMessage({ id: 'publish.post.approval.workflow.placeholder' }) }}
        bottomSheetTitle={formatMessage({ id: 'publish.post.approval.workflow.title' })}
        bottomSheetScrollable
        items={approvalWorkflows}
        itemKeyExtractor={({ id }) => id}
        renderItemLabel={({ name }) => name}
        isItemSelected={({ id }) => id === value}
        onItemPress={({ id }) => onChange(id)}
        disabled={disabled}
      />
    </View>
  );
});

const styles = StyleSheet.create({ field: { marginHorizontal: 16, marginTop: 8 } });
