import { useIntl } from '@/i18n/useIntl';
import { deepMemo } from '@/ui/shared/deepMemo';
import { CheckboxBlock } from '../../controls/CheckboxBlock';
import type { ComposeFieldProps } from '../../shared/ComposeFieldProps';

export const IsReel = deepMemo((field: ComposeFieldProps<boolean>) => {
  const { formatMessage } = useIntl();
  return (
    <CheckboxBlock
      {...field}
      icon="facebook"
      title={formatMessage({ id: 'compose.facebook.isReel.title' })}
      label={formatMessage({ id: 'compose.facebook.isReel.label' })}
    />
  );
});
