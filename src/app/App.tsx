import type { PropsWithChildren } from 'react';
import { StyleSheet } from 'react-native';
import { GestureHandlerRootView } from 'react-native-gesture-handler';
import { enableScreens } from 'react-native-screens';
import { ApiContainerProvider } from '@/api/http/ApiContainerProvider';
import { AxiosProvider } from '@/api/http/AxiosProvider';
import { AnalyticsProvider } from '@/core/analytics/AnalyticsProvider';
import { AuthProvider, useAuth } from '@/core/auth/AuthProvider';
import { useConfig } from '@/core/config/useConfig';
import { useDarkMode } from '@/core/hooks/useDarkMode';
import { useLocale } from '@/core/hooks/useLocale';
import { LoggerProvider } from '@/core/logger/logger';
import { TranslateMessageProvider } from '@/i18n/TranslateMessageProvider';
import { PusherProvider } from '@/store/core/realtime/PusherProvider';
import { MobileStoreProvider } from '@/store/root/MobileStoreProvider';
import { BottomSheetHost } from '@/ui/shared/sheet/BottomSheet';
import { PaperProviderWrapper } from '@/ui/shared/theme/PaperProviderWrapper';
import { BridgeProvider } from './bridges/BridgeProvider';
import { AppNavigationContainer } from './navigation/AppNavigationContainer';
import { SignOutCleaner } from './SignOutCleaner';

// Once, before any navigator exists.
enableScreens();

/** No page before the sign-in opens a sheet, so none of them waits for the code of sheets and their animations. */
const SheetsOfMember = ({ children }: PropsWithChildren) =>
  useAuth().authState.accessToken ? <BottomSheetHost>{children}</BottomSheetHost> : children;

/** Each layer sees every layer above it; the order is part of how they work. */
export const App = () => {
  const { languageTag } = useLocale();
  const { IS_BUILD } = useConfig();
  const isDark = useDarkMode();
  return (
    <LoggerProvider>
      <AnalyticsProvider>
        <BridgeProvider>
          <AuthProvider>
            <SignOutCleaner />
            <AxiosProvider>
              <ApiContainerProvider>
                <PusherProvider>
                  <MobileStoreProvider devTools={!IS_BUILD}>
                    <GestureHandlerRootView style={styles.root}>
                      <TranslateMessageProvider locale={languageTag}>
                        <PaperProviderWrapper dark={isDark}>
                          <SheetsOfMember>
                            <AppNavigationContainer />
                          </SheetsOfMember>
                        </PaperProviderWrapper>
                      </TranslateMessageProvider>
                    </GestureHandlerRootView>
                  </MobileStoreProvider>
                </PusherProvider>
              </ApiContainerProvider>
            </AxiosProvider>
          </AuthProvider>
        </BridgeProvider>
      </AnalyticsProvider>
    </LoggerProvider>
  );
};

const styles = StyleSheet.create({ root: { flex: 1 } });
