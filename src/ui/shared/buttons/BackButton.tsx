import { useIntl } from '@/i18n/useIntl';
import { deepMemo } from '../deepMemo';
import { useTheme } from '../theme/useTheme';
import { IconButton } from './IconButton';

export const BackButton = deepMemo(({ onBack }: { onBack?: () => void }) => {
  const { colors } = useTheme();
  const intl = useIntl();
  return (
    <IconButton
      icon="back"
      iconColor={colors.onSurface}
      accessibilityLabel={intl.formatMessage({ id: 'navigateToPrevious' })}
      onPress={onBack}
    />
  );
});
