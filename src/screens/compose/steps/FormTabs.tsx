import {
  BottomTabBar,
  type BottomTabNavigationOptions,
  createBottomTabNavigator,
} from '@react-navigation/bottom-tabs';
import type { ComponentProps } from 'react';
import { StyleSheet, View } from 'react-native';
import { useIntl } from '@/i18n/useIntl';
import { knowsTabs } from '@/platform/screenReader';
import type { SocialNetwork } from '@/shared/constants/EntityConstants';
import type { SocialProfile } from '@/shared/records/profile';
import { getNetworkIcon } from '@/shared/utils/socialNetworks';
import { SnIcon } from '@/ui/shared/channels/SnIcon';
import { useSocialNetworkLabel } from '@/ui/shared/channels/SocialNetwork';
import { TlWebIcon } from '@/ui/shared/icon/TlWebIcon';
import { useTheme } from '@/ui/shared/theme/useTheme';
import { SnackbarsAbove } from '../../SnackbarsAbove';
import { SnFormTabPage } from './SnFormTabPage';

const Tab = createBottomTabNavigator();

interface NetworkEntry {
  socialNetwork: SocialNetwork;
  profiles: SocialProfile[];
}

type TabProps = Omit<ComponentProps<typeof SnFormTabPage>, 'socialNetwork' | 'profiles'>;

interface Props {
  /** What every tab is given. */
  tabProps: TabProps;
  profiles: readonly SocialProfile[];
  entries: readonly NetworkEntry[];
}

/** One tab for all networks, and one for each that has a chosen channel. */
export const FormTabs = ({ tabProps, profiles, entries }: Props) => {
  const { formatMessage } = useIntl();
  const { colors } = useTheme();
  const toLabel = useSocialNetworkLabel();

  const nameTab = (title: string, position: number) => ({
    title,
    tabBarAccessibilityLabel: knowsTabs
      ? title
      : formatMessage({ id: 'spaceHome.tabs.spoken' }, { title, position, count: entries.length + 1 }),
  });
  const networkOptions = (network: SocialNetwork, position: number): BottomTabNavigationOptions => ({
    ...nameTab(toLabel(network), position),
    tabBarIcon: ({ focused, size }) =>
      focused ? (
        <SnIcon socialNetwork={network} size={size} allowFontScaling={false} />
      ) : (
        <TlWebIcon
          name={getNetworkIcon(network)}
          size={size}
          color={colors.onSurfaceVariant}
          allowFontScaling={false}
        />
      ),
  });

  return (
    <Tab.Navigator
      tabBar={(props) => (
        <SnackbarsAbove>
          <BottomTabBar {...props} />
        </SnackbarsAbove>
      )}
      screenOptions={{
        headerShown: false,
        tabBarShowLabel: false,
        tabBarHideOnKeyboard: true,
        tabBarStyle: styles.bar,
        tabBarBackground: () => <View style={[styles.fill, { backgroundColor: colors.surface2 }]} />,
      }}
    >
      <Tab.Screen
        name="global"
        options={{
          ...nameTab(formatMessage({ id: 'createPostPage.globalTab' }), 1),
          tabBarIcon: ({ focused, size }) => (
            <TlWebIcon
              name="crm"
              size={size}
              color={focused ? colors.primary : colors.onSurfaceVariant}
              allowFontScaling={false}
            />
          ),
        }}
      >
        {() => <SnFormTabPage {...tabProps} profiles={profiles} />}
      </Tab.Screen>
      {entries.map((entry, index) => (
        <Tab.Screen
          key={entry.socialNetwork}
          name={entry.socialNetwork}
          options={networkOptions(entry.socialNetwork, index + 2)}
        >
          {() => <SnFormTabPage key={entry.profiles.length} {...tabProps} {...entry} />}
        </Tab.Screen>
      ))}
    </Tab.Navigator>
  );
};

const styles = StyleSheet.create({ bar: { borderTopWidth: 0 }, fill: { flex: 1 } });
