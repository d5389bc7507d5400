import { StyleSheet } from 'react-native';
import { useIntl } from '@/i18n/useIntl';
import { useUserLogout } from '@/screens/auth/useUserLogout';
import { useAppSelector } from '@/store/core/hooks';
import { userSelectors } from '@/store/workspace/user/slice';
import { Button } from '@/ui/shared/Button';
import { ScreenWrapper } from '@/ui/shared/ScreenWrapper';
import { Text } from '@/ui/shared/Text';

export const SpaceHomePage = () => {
  const name = useAppSelector(userSelectors.name);
  const { formatMessage } = useIntl();
  const [isLeaving, logout] = useUserLogout();
  return (
    <ScreenWrapper contentContainerStyle={styles.page}>
      <Text variant="headlineMedium">{formatMessage({ id: 'home.greeting' }, { name: name ?? '' })}</Text>
      <Button mode="outlined" onPress={logout} loading={isLeaving} disabled={isLeaving}>
        {formatMessage({ id: 'tfaDialog.logout' })}
      </Button>
    </ScreenWrapper>
  );
};

const styles = StyleSheet.create({
  page: { flexGrow: 1, alignItems: 'center', justifyContent: 'center', padding: 24, gap: 16 },
});
