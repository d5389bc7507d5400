import { StyleSheet, View } from 'react-native';
import { useIntl } from '@/i18n/useIntl';
import { Button } from '@/ui/shared/buttons/Button';
import { CenteredText } from '@/ui/shared/CenteredText';
import { deepMemo } from '@/ui/shared/deepMemo';
import { useTheme } from '@/ui/shared/theme/useTheme';

interface Props {
  /** The organization keeps its members off their phones. */
  restrictMobileAccess?: boolean;
  onOpenSpaceSwitcher: () => void;
  onLogout: () => void;
}

/** Says why a space stays closed, and shows the ways out. */
export const SpaceLocked = deepMemo(({ restrictMobileAccess, onOpenSpaceSwitcher, onLogout }: Props) => {
  const { colors } = useTheme();
  const { formatMessage } = useIntl();
  return (
    <View style={styles.page}>
      <View style={styles.reason}>
        {restrictMobileAccess && (
          <>
            <CenteredText variant="headlineMedium" accessibilityRole="header">
              {formatMessage({ id: 'restrictMobileAccess.title' })}
            </CenteredText>
            <CenteredText>{formatMessage({ id: 'restrictMobileAccess.description' })}</CenteredText>
          </>
        )}
      </View>
      <View style={styles.buttons}>
        <Button mode="contained" onPress={onOpenSpaceSwitcher}>
          {formatMessage({ id: 'spaceLocked.switchSpace' })}
        </Button>
        <Button mode="outlined" textColor={colors.error} onPress={onLogout}>
          {formatMessage({ id: 'spaceSettings.logout' })}
        </Button>
      </View>
    </View>
  );
});

const styles = StyleSheet.create({
  page: { flex: 1, padding: 24, gap: 24 },
  reason: { flex: 1, alignItems: 'center', justifyContent: 'center', gap: 16 },
  buttons: { gap: 12 },
});
