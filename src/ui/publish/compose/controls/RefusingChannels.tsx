import { FormattedMessage } from '@/i18n/FormattedMessage';
import { useIntl } from '@/i18n/useIntl';
import type { SocialProfile } from '@/shared/records/profile';
import { Text } from '@/ui/shared/Text';
import { PaperHelperText } from '@/ui/shared/textInput/PaperHelperText';
import { useTheme } from '@/ui/shared/theme/useTheme';

interface Props {
  message: 'compose.facebook.sponsorId.helperText' | 'compose.instagram.goesOutWithout';
  channels: readonly SocialProfile[];
}

/** Under an option: the chosen channels that cannot have it. */
export const RefusingChannels = ({ message, channels }: Props) => {
  const { formatList } = useIntl();
  const { colors } = useTheme();
  const profilesList = formatList(
    channels.map(({ id, name }) => (
      <Text key={id} variant="labelSmall" style={{ color: colors.error }}>
        {name}
      </Text>
    )),
    { type: 'conjunction' },
  );
  return (
    <PaperHelperText type="error" visible={channels.length > 0}>
      <FormattedMessage id={message} values={{ profilesList }} />
    </PaperHelperText>
  );
};
