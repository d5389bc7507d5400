import { type NavigationContainerRef, NavigationContainerRefContext } from '@react-navigation/native';
import { createNativeStackNavigator } from '@react-navigation/native-stack';
import { useContext, useDeferredValue, useMemo } from 'react';
import { Platform, StyleSheet, View } from 'react-native';
import { useAuth } from '@/core/auth/AuthProvider';
import { useSession } from '@/core/auth/useSession';
import { useLogger } from '@/core/logger/logger';
import { TfaDialog } from '@/screens/auth/TfaDialog';
import { FailureNotice } from '@/screens/failures/FailureNotice';
import { guardPage } from '@/screens/PageFailedPage';
import type { RootStackParamList } from '@/screens/routes';
import { StartFailedPage } from '@/screens/StartFailedPage';
import { SpacesRefresh } from '@/screens/space/useIsLookedFor';
import { useAppSelector } from '@/store/core/hooks';
import { userSelectors } from '@/store/workspace/user/slice';
import { WeekStart } from '@/ui/shared/calendar/WeekStart';
import { ActivityIndicatorPage } from '@/ui/shared/feedback/ActivityIndicator';
import { AppUpdateDialog } from '../update/AppUpdateDialog';
import { SIGNED_IN_SCREENS, SIGNED_OUT_SCREENS } from './rootScreens';
import { useEarlySpaces } from './useEarlySpaces';
import { useMemberSetup } from './useMemberSetup';
import { useOrganizationRefresh } from './useOrganizationRefresh';
import { usePushRouting } from './usePushRouting';
import { useSpacesRefresh } from './useSpacesRefresh';
import { useUserRefresh } from './useUserRefresh';

export const AppStack = createNativeStackNavigator<RootStackParamList>();

const useScreenListeners = () => {
  const logger = useLogger();
  return useMemo(
    () => ({
      // Names only: parameters can hold sign-in tokens.
      state: ({ data }: { data: { state?: { routes: { name: string }[] } } }) =>
        logger.debug(
          'screenListeners.state',
          data.state?.routes.map(({ name }) => name),
        ),
      transitionStart: ({ data }: { data: { closing: boolean } }) =>
        logger.debug('screenListeners.transitionStart', data),
      transitionEnd: ({ data }: { data: { closing: boolean } }) =>
        logger.debug('screenListeners.transitionEnd', data),
    }),
    [logger],
  );
};

const Screens = ({ isSignedIn }: { isSignedIn: boolean }) => {
  const screens = Object.entries(isSignedIn ? SIGNED_IN_SCREENS : SIGNED_OUT_SCREENS);
  // Nobody's state is there before the sign-in.
  const weekStart = useAppSelector((state) => (isSignedIn ? userSelectors.startOfWeek(state) : 0));
  return (
    <WeekStart.Provider value={weekStart}>
      <AppStack.Navigator
        screenOptions={{
          headerShown: false,
          animation: Platform.OS === 'android' ? 'fade_from_bottom' : 'slide_from_right',
        }}
        screenListeners={useScreenListeners()}
        screenLayout={guardPage}
      >
        {screens.map(([name, component]) => (
          <AppStack.Screen key={name} name={name as keyof RootStackParamList} component={component} />
        ))}
      </AppStack.Navigator>
    </WeekStart.Provider>
  );
};

/** What the member sees at the top: the sign-in stack, the spaces, or what is missing for either. */
export const AppStackNavigator = () => {
  const navigation = useContext(NavigationContainerRefContext) as NavigationContainerRef<RootStackParamList>;
  const { logout } = useAuth();
  const isSignedIn = !!useSession().accessToken;
  const isLoaded = useAppSelector((state) => isSignedIn && !!userSelectors.id(state));
  const { isSecondFactorDue, endSecondFactor, hasFailed, tryAgain } = useUserRefresh();
  useEarlySpaces();
  useMemberSetup();
  useOrganizationRefresh(isLoaded);
  usePushRouting(navigation, isSignedIn, isLoaded);
  const readSpaces = useSpacesRefresh(isLoaded);

  const isReady = !isSignedIn || isLoaded;
  // What lies above the pages comes right after them, and does not hold them up.
  const hasPages = useDeferredValue(isReady, false);
  return (
    <View style={styles.screen}>
      <SpacesRefresh.Provider value={readSpaces}>
        {isReady && <Screens isSignedIn={isSignedIn} />}
      </SpacesRefresh.Provider>
      {!isReady && (hasFailed ? <StartFailedPage onTryAgain={tryAgain} /> : <ActivityIndicatorPage />)}
      {isLoaded && hasPages && <FailureNotice navigation={navigation} />}
      <AppUpdateDialog />
      {isSignedIn && (
        <TfaDialog visible={isSecondFactorDue} onTFACompleted={endSecondFactor} logout={logout} />
      )}
    </View>
  );
};

const styles = StyleSheet.create({ screen: { flex: 1 } });
