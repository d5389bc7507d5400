import { useEffect, useEffectEvent } from 'react';
import { StyleSheet, View } from 'react-native';
import { useIntl } from '@/i18n/useIntl';
import { composeApprovalInnerToOuter, composeApprovalOuterToInner } from '@/shared/compose/approval';
import { fillIn } from '@/shared/compose/fillIn';
import type { ApprovalWorkflow } from '@/shared/records/approvalWorkflow';
import type { Member } from '@/shared/records/member';
import type { ComposeApprovalValue } from '@/shared/records/publishPost';
import type { UserGroup } from '@/shared/records/userGroup';
import { BlockTitle } from '@/ui/shared/BlockTitle';
import { deepMemo } from '@/ui/shared/deepMemo';
import { PaperHelperText } from '@/ui/shared/textInput/PaperHelperText';
import { CheckboxField } from '../../controls/CheckboxBlock';
import { useBlockForm } from '../../controls/useBlockForm';
import { useCorrection } from '../../controls/useCorrection';
import { Approvers } from './Approvers';
import { Type } from './Type';
import { useApprovalTitle } from './useApprovalTitle';
import { Workflow } from './Workflow';

interface Props {
  value?: ComposeApprovalValue | null;
  onChange: (value: ComposeApprovalValue) => void;
  disabled?: boolean;
  users?: readonly Member[];
  groups?: readonly UserGroup[];
  approvalWorkflows?: readonly ApprovalWorkflow[];
  /** Whether the organization lets its members choose approvers. */
  reviewersEnabled: boolean;
  /** False until the organization has said so: what was chosen before stays as it is. */
  isReviewersSettingKnown?: boolean;
  editingSavedPost: boolean;
  /** Told that approval is wanted and nobody is named yet: sent now, the post would go out without any. */
  onUnfinished?: (isUnfinished: boolean) => void;
}

type Inner = ReturnType<typeof composeApprovalOuterToInner>;

const NO_PREFERENCES = {};
const toInner = (approval: ComposeApprovalValue | null | undefined) =>
  composeApprovalOuterToInner(approval, NO_PREFERENCES);
const DEFAULTS = toInner(null);
const NONE: never[] = [];

/** Who has to agree before the post goes out. */
export const Approval = deepMemo(
  ({
    value,
    onChange,
    disabled,
    users = NONE,
    groups = NONE,
    approvalWorkflows = NONE,
    reviewersEnabled,
    isReviewersSettingKnown = true,
    editingSavedPost,
    onUnfinished,
  }: Props) => {
    const { formatMessage } = useIntl();
    const { form, values, field } = useBlockForm<ComposeApprovalValue | null | undefined, Inner>({
      value,
      onChange: onChange as (value: ComposeApprovalValue | null | undefined) => void,
      disabled,
      defaultValues: DEFAULTS,
      outerToInner: toInner,
      innerToOuter: composeApprovalInnerToOuter,
    });
    const { type } = values;
    const isRefused = isReviewersSettingKnown && !reviewersEnabled && !editingSavedPost;
    useCorrection(isRefused && type === 'USERS', () => fillIn(() => form.setValue('type', 'NONE')));

    const isUnfinished = type !== composeApprovalInnerToOuter(values).type;
    const tellUnfinished = useEffectEvent((isOpen: boolean) => onUnfinished?.(isOpen));
    useEffect(() => {
      tellUnfinished(isUnfinished);
      return () => tellUnfinished(false);
    }, [isUnfinished]);

    return (
      <View style={styles.block}>
        <BlockTitle left="approver-is" title={useApprovalTitle()} />
        <Type
          {...field('type')}
          disableUsers={users.length === 0}
          disableWorkflow={approvalWorkflows.length === 0}
          hideUsers={!reviewersEnabled && type !== 'USERS'}
        />
        {type === 'USERS' && <Approvers {...field('users')} users={users} groups={groups} />}
        {type === 'WORKFLOW' && <Workflow {...field('workflow')} approvalWorkflows={approvalWorkflows} />}
        <PaperHelperText type="error" visible={isUnfinished}>
          {formatMessage({ id: 'compose.approval.unfinished' }, { type })}
        </PaperHelperText>
        {type !== 'NONE' && (
          <CheckboxField
            {...field('suppressNotification')}
            label={formatMessage({ id: 'publish.approvalType.suppressNotification' })}
          />
        )}
      </View>
    );
  },
);

const styles = StyleSheet.create({ block: { paddingBottom: 12 } });
