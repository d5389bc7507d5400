import { useIntl } from '@/i18n/useIntl';
import { deepMemo } from '@/ui/shared/deepMemo';
import { CheckboxBlock } from '../controls/CheckboxBlock';
import type { ComposeFieldProps } from '../shared/ComposeFieldProps';

/** Whether anybody may comment on the post, on Instagram and on LinkedIn. */
export const DisableComments = deepMemo((field: ComposeFieldProps<boolean>) => {
  const { formatMessage } = useIntl();
  return (
    <CheckboxBlock
      {...field}
      icon="disable-comment"
      title={formatMessage({ id: 'compose.instagram.disableComments.title' })}
      label={formatMessage({ id: 'compose.instagram.disableComments.label' })}
    />
  );
});
