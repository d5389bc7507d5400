/*
 * Marks a post as a paid partnership and names the sponsors, if any are known.
 */
import { useIntl } from '@/i18n/useIntl';
import { deepMemo } from '@/ui/shared/deepMemo';
import { Text } from '@/ui/shared/Text';
import { OptionFrame } from './OptionFrame';
import { presentNames } from './presentNames';

/** Who pays for the post, as far as it is said. */
export const PaidPartnership = deepMemo(({ sponsors }: { sponsors: readonly { username?: string }[] }) => {
  const intl = useIntl();
  // Sponsors without a username are dropped before the "@" is added, so none shows as a lone "@".
  // With no names left, the title still stands.
  const names = presentNames(sponsors.map((sponsor) => sponsor?.username));
  return (
    <OptionFrame
      icon="branded-content"
      title={intl.formatMessage({ id: 'compose.instagram.isPaidPartnership.title' })}
    >
      {names.length > 0 && <Text>{intl.formatList(names.map((name) => `@${name}`))}</Text>}
    </OptionFrame>
  );
});
