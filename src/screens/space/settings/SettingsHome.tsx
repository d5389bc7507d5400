import { memo } from 'react';
import { ScrollView, StyleSheet, View } from 'react-native';
import { useConfig } from '@/core/config/useConfig';
import { useIntl } from '@/i18n/useIntl';
import { deviceFacts } from '@/platform/deviceFacts';
import { useSafeAreaInsets } from '@/platform/safeArea';
import { Divider } from '@/ui/shared/Divider';
import { Logo } from '@/ui/shared/icon/Logo';
import { ListItem } from '@/ui/shared/list/ListItem';
import { ListSection } from '@/ui/shared/list/ListSection';
import { Text } from '@/ui/shared/Text';
import { useTheme } from '@/ui/shared/theme/useTheme';
import { ActiveSpace, type ActiveSpaceProps } from './ActiveSpace';

interface Props extends ActiveSpaceProps {
  onHelpCenterPress: () => void;
  onTermsOfServicePress: () => void;
  onPrivacyPolicyPress: () => void;
  onLogout: () => void;
}

/** The product, the current space, where to find help, and the way out. */
export const SettingsHome = memo(
  ({ onHelpCenterPress, onTermsOfServicePress, onPrivacyPolicyPress, onLogout, ...space }: Props) => {
    const { APP_NAME } = useConfig();
    const { colors } = useTheme();
    const { top } = useSafeAreaInsets();
    const { formatMessage } = useIntl();
    return (
      <ScrollView
        style={{ paddingTop: top, backgroundColor: colors.background }}
        contentContainerStyle={styles.page}
      >
        <View style={styles.header}>
          <Logo style={styles.logo} />
          <Text variant="titleMedium">{`${APP_NAME} β`}</Text>
        </View>
        <ActiveSpace {...space} />
        <Divider style={styles.divider} />
        <ListSection>
          <ListItem
            title={formatMessage({ id: 'spaceSettings.appVersion' })}
            description={deviceFacts.versionName}
          />
          <ListItem title={formatMessage({ id: 'spaceSettings.helpCenter' })} onPress={onHelpCenterPress} />
          <ListItem title={formatMessage({ id: 'spaceSettings.terms' })} onPress={onTermsOfServicePress} />
          <ListItem
            title={formatMessage({ id: 'spaceSettings.privacyPolicy' })}
            onPress={onPrivacyPolicyPress}
          />
          <ListItem
            title={formatMessage({ id: 'spaceSettings.logout' })}
            titleStyle={{ color: colors.error }}
            onPress={onLogout}
          />
        </ListSection>
      </ScrollView>
    );
  },
);

const styles = StyleSheet.create({
  page: { paddingBottom: 16 },
  header: { height: 192, alignItems: 'center', justifyContent: 'center', gap: 12 },
  divider: { marginVertical: 8 },
  logo: { width: 80, height: 80 },
});
