import { useIntl } from '@/i18n/useIntl';
import { IconButton } from '@/ui/shared/buttons/IconButton';
import { useTheme } from '@/ui/shared/theme/useTheme';

interface Props {
  value?: boolean;
  onChange: (value: boolean) => void;
  disabled?: boolean;
}

/** Adds a link to the reply through which the customer can write in private. */
export const TwitterDmLink = ({ value = false, onChange, disabled }: Props) => {
  const { colors } = useTheme();
  const { formatMessage } = useIntl();
  return (
    <IconButton
      icon="send-dm-link"
      accessibilityLabel={formatMessage({ id: 'engage.replyBox.dmLink' })}
      aria-pressed={value}
      iconColor={value ? colors.primary : undefined}
      disabled={disabled}
      onPress={() => onChange(!value)}
    />
  );
};
