import { StyleSheet, View } from 'react-native';
import { useIntl } from '@/i18n/useIntl';
import { useUserLogout } from '@/screens/auth/useUserLogout';
import { Button } from '@/ui/shared/buttons/Button';
import { ScreenWrapper } from '@/ui/shared/page/ScreenWrapper';
import { Text } from '@/ui/shared/Text';

/** Stands where the app would be as long as the member's own record, or their spaces, cannot be had. */
export const StartFailedPage = ({ onTryAgain }: { onTryAgain: () => void }) => {
  const { formatMessage } = useIntl();
  const [isLeaving, logout] = useUserLogout();
  return (
    <ScreenWrapper contentContainerStyle={styles.page}>
      <Text variant="titleLarge" style={styles.text}>
        {formatMessage({ id: 'startFailed.title' })}
      </Text>
      <Text style={styles.text}>{formatMessage({ id: 'startFailed.description' })}</Text>
      <View style={styles.buttons}>
        <Button mode="contained" onPress={onTryAgain} disabled={isLeaving}>
          {formatMessage({ id: 'tryAgain' })}
        </Button>
        <Button onPress={logout} loading={isLeaving} disabled={isLeaving}>
          {formatMessage({ id: 'tfaDialog.logout' })}
        </Button>
      </View>
    </ScreenWrapper>
  );
};

const styles = StyleSheet.create({
  page: { flexGrow: 1, justifyContent: 'center', padding: 24, gap: 16 },
  text: { textAlign: 'center' },
  buttons: { gap: 8 },
});
