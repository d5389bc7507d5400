import { StyleSheet, View } from 'react-native';
import { useIntl } from '@/i18n/useIntl';
import { Button } from '@/ui/shared/buttons/Button';
import { deepMemo } from '@/ui/shared/deepMemo';
import { Text } from '@/ui/shared/Text';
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
            <Text variant="headlineMedium" accessibilityRole="header" style={styles.text}>
              {formatMessage({ id: 'restrictMobileAccess.title' })}
            </Text>
            <Text style={styles.text}>{formatMessage({ id: 'restrictMobileAccess.description' })}</Text>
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
  text: { textAlign: 'center' },
  buttons: { gap: 12 },
});
