import { useIntl } from '@/i18n/useIntl';
import { deepMemo } from '@/ui/shared/deepMemo';
import { Text } from '@/ui/shared/Text';
import { OptionFrame } from './OptionFrame';
import { presentNames } from './presentNames';

interface Props {
  value: Parameters<typeof presentNames>[0];
}

/** Who publishes the post too; nothing for a post of one channel alone. */
export const Collaborators = deepMemo(({ value }: Props) => {
  const intl = useIntl();
  const names = presentNames(value);
  if (names.length === 0) return null;
  return (
    <OptionFrame icon="user" title={intl.formatMessage({ id: 'compose.collaborators.title' })}>
      <Text>{intl.formatList(names)}</Text>
    </OptionFrame>
  );
});
