import { useIntl } from '@/i18n/useIntl';
import { deepMemo } from '@/ui/shared/deepMemo';
import { Text } from '@/ui/shared/Text';
import { OptionFrame } from './OptionFrame';

/** Who publishes the post too. */
export const Collaborators = deepMemo(({ value }: { value: readonly string[] }) => {
  const intl = useIntl();
  return (
    <OptionFrame icon="user" title={intl.formatMessage({ id: 'compose.collaborators.title' })}>
      <Text>{intl.formatList(value)}</Text>
    </OptionFrame>
  );
});
