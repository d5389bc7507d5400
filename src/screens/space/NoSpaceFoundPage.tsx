import { StyleSheet } from 'react-native';
import { useIntl } from '@/i18n/useIntl';
import { useSafeAreaInsets } from '@/platform/safeArea';
import { Button } from '@/ui/shared/buttons/Button';
import { CenteredText } from '@/ui/shared/CenteredText';
import { TlWebIcon } from '@/ui/shared/icon/TlWebIcon';
import { NotesText } from '@/ui/shared/notes/NotesText';
import { ScreenWrapper } from '@/ui/shared/page/ScreenWrapper';
import { useTheme } from '@/ui/shared/theme/useTheme';
import { LogoutDialog } from '../auth/LogoutDialog';
import { useUserLogout } from '../auth/useUserLogout';

/** Tells a member who belongs to no space how to get into one. */
export const NoSpaceFoundPage = () => {
  const { colors } = useTheme();
  const { top } = useSafeAreaInsets();
  const { formatMessage } = useIntl();
  const [isLeaving, logout] = useUserLogout();
  return (
    <ScreenWrapper style={{ paddingTop: top }} contentContainerStyle={styles.page}>
      <TlWebIcon name="warning-outline" size={72} color={colors.error} allowFontScaling={false} />
      <CenteredText variant="headlineMedium" accessibilityRole="header">
        {formatMessage({ id: 'noSpacesFound.title' })}
      </CenteredText>
      <CenteredText>{formatMessage({ id: 'noSpacesFound.description' })}</CenteredText>
      <NotesText text={formatMessage({ id: 'noSpacesFound.steps' })} />
      <Button mode="outlined" textColor={colors.error} onPress={logout} style={styles.button}>
        {formatMessage({ id: 'spaceSettings.logout' })}
      </Button>
      <LogoutDialog loading={isLeaving} />
    </ScreenWrapper>
  );
};

const styles = StyleSheet.create({
  page: { flexGrow: 1, alignItems: 'center', justifyContent: 'center', padding: 24, gap: 16 },
  button: { width: '80%', marginTop: 16 },
});
