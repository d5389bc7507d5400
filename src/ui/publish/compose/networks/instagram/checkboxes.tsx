import { useIntl } from '@/i18n/useIntl';
import { deepMemo } from '@/ui/shared/deepMemo';
import { CheckboxBlock } from '../../controls/CheckboxBlock';
import type { ComposeFieldProps } from '../../shared/ComposeFieldProps';

export const ShareToFeed = deepMemo((field: ComposeFieldProps<boolean>) => {
  const { formatMessage } = useIntl();
  return (
    <CheckboxBlock
      {...field}
      icon="ig-grid-portrait"
      title={formatMessage({ id: 'compose.instagram.sharetoFeed.title' })}
      label={formatMessage({ id: 'compose.instagram.sharetoFeed.label' })}
    />
  );
});

export const IsPaidPartnership = deepMemo((field: ComposeFieldProps<boolean>) => {
  const { formatMessage } = useIntl();
  return (
    <CheckboxBlock
      {...field}
      icon="branded-content"
      title={formatMessage({ id: 'compose.instagram.isPaidPartnership.title' })}
      label={formatMessage({ id: 'compose.instagram.isPaidPartnership.label' })}
    />
  );
});

export const IsAiGenerated = deepMemo((field: ComposeFieldProps<boolean>) => {
  const { formatMessage } = useIntl();
  return (
    <CheckboxBlock
      {...field}
      icon="ai-sparkles"
      title={formatMessage({ id: 'compose.instagram.isAiGenerated.title' })}
      label={formatMessage({ id: 'compose.instagram.isAiGenerated.label' })}
      description={formatMessage({ id: 'compose.instagram.isAiGenerated.description' })}
    />
  );
});
