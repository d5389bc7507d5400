import { useIntl } from '@/i18n/useIntl';
import { type PostApprovalType, PublishPostConstants } from '@/shared/constants/PublishPostConstants';
import { deepMemo } from '@/ui/shared/deepMemo';
import { ChoiceSelect } from '../../controls/ChoiceSelect';
import type { ComposeFieldProps } from '../../shared/ComposeFieldProps';
import { useApprovalTitle } from './useApprovalTitle';

interface Props extends ComposeFieldProps<PostApprovalType> {
  disableUsers?: boolean;
  disableWorkflow?: boolean;
  hideUsers?: boolean;
}

const { POST_APPROVAL_TYPES } = PublishPostConstants;

/** Whether chosen people agree to the post, or the steps of a workflow. */
export const Type = deepMemo(
  ({ value, onChange, disabled, disableUsers = false, disableWorkflow = false, hideUsers }: Props) => {
    const { formatMessage } = useIntl();
    const title = useApprovalTitle();
    return (
      <ChoiceSelect<PostApprovalType>
        title={title}
        label={title}
        choices={hideUsers ? POST_APPROVAL_TYPES.filter((type) => type !== 'USERS') : POST_APPROVAL_TYPES}
        value={value ?? 'NONE'}
        onChange={onChange}
        toLabel={(item) => formatMessage({ id: 'publish.post.approval.type.options' }, { item })}
        isChoiceDisabled={(type) =>
          (type === 'USERS' && disableUsers) || (type === 'WORKFLOW' && disableWorkflow)
        }
        disabled={disabled}
      />
    );
  },
);
