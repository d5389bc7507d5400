import { useIntl } from '@/i18n/useIntl';
import { deepMemo } from '@/ui/shared/deepMemo';
import { Text } from '@/ui/shared/Text';
import { OptionFrame } from './OptionFrame';

/** Who pays for the post, as far as it is said. */
export const PaidPartnership = deepMemo(({ sponsors }: { sponsors: readonly { username?: string }[] }) => {
  const intl = useIntl();
  return (
    <OptionFrame
      icon="branded-content"
      title={intl.formatMessage({ id: 'compose.instagram.isPaidPartnership.title' })}
    >
      {sponsors.length > 0 && <Text>{intl.formatList(sponsors.map(({ username }) => `@${username}`))}</Text>}
    </OptionFrame>
  );
});
