import { useIntl } from '@/i18n/useIntl';
import { deepMemo } from '../deepMemo';
import { useTheme } from '../theme/useTheme';
import { IconButton } from './IconButton';

interface Props {
  /** What is sent, where it is no reply: for screen readers. */
  accessibilityLabel?: string;
  disabled?: boolean;
  /** Shows that a send is under way. It does not block presses: callers disable the button while they send. */
  loading?: boolean;
  onPress?: () => void;
}

/** The round send button of editors. */
export const SendButton = deepMemo(
  ({ accessibilityLabel, disabled = false, loading = false, onPress }: Props) => {
    const { colors } = useTheme();
    const intl = useIntl();
    return (
      <IconButton
        mode="contained"
        icon="send-now"
        loading={loading}
        disabled={disabled}
        accessibilityLabel={accessibilityLabel ?? intl.formatMessage({ id: 'sendNow' })}
        containerColor={disabled ? colors.surfaceDisabled : colors.primary}
        iconColor={colors.onPrimary}
        onPress={onPress}
      />
    );
  },
);
