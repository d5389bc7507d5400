import { type BottomTabNavigationOptions, createBottomTabNavigator } from '@react-navigation/bottom-tabs';
import type { NativeStackScreenProps } from '@react-navigation/native-stack';
import { useCallback, useDeferredValue } from 'react';
import { StyleSheet, View } from 'react-native';
import { useAnalytics } from '@/core/analytics/useAnalytics';
import { useFocusEffect } from '@/core/hooks/page';
import { useIntl } from '@/i18n/useIntl';
import { triggerLightHaptic } from '@/platform/haptics';
import { useSafeAreaInsets } from '@/platform/safeArea';
import { knowsTabs } from '@/platform/screenReader';
import { useAppSelector } from '@/store/core/hooks';
import { spacesSelectors } from '@/store/workspace/spaces/slice';
import { deepMemo } from '@/ui/shared/deepMemo';
import { useSnackbars } from '@/ui/shared/feedback/SnackbarHost';
import { TlWebIcon } from '@/ui/shared/icon/TlWebIcon';
import { useBottomSheet } from '@/ui/shared/sheet/useBottomSheet';
import { useTheme } from '@/ui/shared/theme/useTheme';
import { lazyPage } from '../lazyPage';
import { guardPage } from '../PageFailedPage';
import { useEarlyPosts } from '../planner/useEarlyPosts';
import type { SpaceDashboardParamList, SpaceStackParamList } from '../routes';
import { SpaceAvatar } from './chooser/SpaceAvatar';
import { SpaceSelectBottomSheet } from './chooser/SpaceSelectBottomSheet';
import { openSpace } from './openSpace';
import { SettingsTabPage } from './settings/SettingsTabPage';

export const ConversationListTabPage = lazyPage(
  () => import('../engage/ConversationListTabPage'),
  'ConversationListTabPage',
);

export const PlannerTabPage = lazyPage(() => import('../laterPages'), 'PlannerTabPage');

const Tab = createBottomTabNavigator<SpaceDashboardParamList>();

const TAB_BAR_HEIGHT = 64;

type TabIcon = NonNullable<BottomTabNavigationOptions['tabBarIcon']>;
type TabIconProps = Parameters<TabIcon>[0];

const GlyphTabIcon = ({ name, focused, color, size }: TabIconProps & { name: string }) => {
  const { colors } = useTheme();
  return (
    <View style={[styles.glyph, focused && { backgroundColor: colors.surface5 }]}>
      <TlWebIcon name={name} color={color} size={size} allowFontScaling={false} />
    </View>
  );
};

const SpaceTabIcon = ({ focused, color, size }: TabIconProps) => {
  const { colors } = useTheme();
  const space = useAppSelector(spacesSelectors.currentItem);
  if (!space) return null;
  const diameter = (size * 6) / 5;
  return (
    <View
      style={[
        styles.circle,
        { width: diameter, height: diameter, borderRadius: diameter / 2 },
        focused && { backgroundColor: colors.surface5 },
      ]}
    >
      <SpaceAvatar
        space={space}
        size={space.photoUrl ? (size * 5) / 6 : diameter}
        style={styles.clear}
        labelStyle={[styles.initials, { color }]}
      />
    </View>
  );
};

const TAB_COUNT = 3;

const drawEngageIcon: TabIcon = (props) => <GlyphTabIcon {...props} name="engage" />;
const drawPublishIcon: TabIcon = (props) => <GlyphTabIcon {...props} name="publish" />;
const drawSpaceIcon: TabIcon = (props) => <SpaceTabIcon {...props} />;

type Props = NativeStackScreenProps<SpaceStackParamList, 'Dashboard'>;

/** Where a member lands in a space: the inbox, the planner and the settings, a tab each. */
export const SpaceDashboardPage = deepMemo(({ navigation }: Props) => {
  const { colors, fonts } = useTheme();
  const { formatMessage } = useIntl();
  const { track } = useAnalytics();
  const spaces = useAppSelector(spacesSelectors.all);
  const space = useAppSelector(spacesSelectors.currentItem);
  const { ref, present, dismiss } = useBottomSheet();
  const { bottom } = useSafeAreaInsets();
  const { keepAbove } = useSnackbars();
  const askForPosts = useEarlyPosts();
  // Drawn right after the tabs, which are not held up by it.
  const hasChooser = useDeferredValue(true, false);

  useFocusEffect(useCallback(() => keepAbove(TAB_BAR_HEIGHT + bottom), [bottom, keepAbove]));

  const trackChooser = (label: string) =>
    track('Space Chooser Opened', { category: 'Space', props: { label } });
  const changeSpace = useCallback(
    (spaceId: string) => {
      dismiss();
      track('Space Changed', { category: 'Space', props: { label: 'Settings tab long press' } });
      openSpace(navigation, spaceId);
    },
    [dismiss, navigation, track],
  );

  if (!space) return null;
  const nameTab = (title: string, position: number) => ({
    title,
    tabBarAccessibilityLabel: knowsTabs
      ? undefined
      : formatMessage({ id: 'spaceHome.tabs.spoken' }, { title, position, count: TAB_COUNT }),
  });
  return (
    <>
      <Tab.Navigator
        initialRouteName="ConversationListTab"
        screenLayout={guardPage}
        screenOptions={{
          headerShown: false,
          tabBarActiveTintColor: colors.onSurfaceVariant,
          tabBarInactiveTintColor: colors.onSurfaceVariant,
          tabBarAllowFontScaling: false,
          tabBarLabelPosition: 'below-icon',
          tabBarStyle: { height: TAB_BAR_HEIGHT + bottom, borderTopWidth: 0 },
          tabBarLabelStyle: [styles.label, { fontFamily: fonts.labelMedium.fontFamily }],
          tabBarBackground: () => <View style={[styles.fill, { backgroundColor: colors.surface2 }]} />,
        }}
      >
        <Tab.Screen
          name="ConversationListTab"
          component={ConversationListTabPage}
          options={{
            ...nameTab(formatMessage({ id: 'spaceHome.tabs.engage' }), 1),
            tabBarIcon: drawEngageIcon,
          }}
        />
        <Tab.Screen
          name="PlannerTab"
          component={PlannerTabPage}
          options={{
            ...nameTab(formatMessage({ id: 'spaceHome.tabs.publish' }), 2),
            tabBarIcon: drawPublishIcon,
          }}
          listeners={{ tabPress: askForPosts }}
        />
        <Tab.Screen
          name="SettingsTab"
          component={SettingsTabPage}
          options={{ ...nameTab(space.name ?? '', 3), tabBarIcon: drawSpaceIcon }}
          listeners={{
            tabPress: () => trackChooser('Settings tab'),
            tabLongPress: () => {
              triggerLightHaptic();
              trackChooser('Settings tab long press');
              present();
            },
          }}
        />
      </Tab.Navigator>
      {hasChooser && (
        <SpaceSelectBottomSheet
          ref={ref}
          spaces={spaces}
          activeSpaceId={space.id}
          dismiss={dismiss}
          onSpaceSelected={changeSpace}
        />
      )}
    </>
  );
});

const styles = StyleSheet.create({
  fill: { flex: 1 },
  label: { fontWeight: '500', fontSize: 12, lineHeight: 18 },
  glyph: { width: 32, height: 32, borderRadius: 16, alignItems: 'center', justifyContent: 'center' },
  circle: { alignItems: 'center', justifyContent: 'center' },
  clear: { backgroundColor: 'transparent' },
  initials: { fontWeight: 'bold' },
});
