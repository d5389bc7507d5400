// Asks for the icons while there is nothing on the page yet that a browser would have to measure anew.
import '@/ui/shared/icon/iconFont';
import { type PropsWithChildren, useEffect } from 'react';
import { Platform, StatusBar, StyleSheet, useWindowDimensions } from 'react-native';
import { GestureHandlerRootView } from 'react-native-gesture-handler';
import { enableScreens } from 'react-native-screens';
import { ApiContainerProvider } from '@/api/http/ApiContainerProvider';
import { AxiosProvider } from '@/api/http/AxiosProvider';
import { AnalyticsProvider } from '@/core/analytics/AnalyticsProvider';
import { AuthProvider } from '@/core/auth/AuthProvider';
import { useSession } from '@/core/auth/useSession';
import { useConfig } from '@/core/config/useConfig';
import { drafts } from '@/core/drafts/drafts';
import { useDarkMode } from '@/core/hooks/useDarkMode';
import { useLocale } from '@/core/hooks/useLocale';
import { LoggerProvider } from '@/core/logger/logger';
import { TranslateMessageProvider } from '@/i18n/TranslateMessageProvider';
import { noteTouch } from '@/platform/touches';
import { PageFailedPage } from '@/screens/PageFailedPage';
import { PusherProvider } from '@/store/core/realtime/PusherProvider';
import { MobileStoreProvider } from '@/store/root/MobileStoreProvider';
import { FaultBoundary } from '@/ui/shared/feedback/FaultBoundary';
import { QuietDecoration } from '@/ui/shared/QuietDecoration';
import { BottomSheetHost } from '@/ui/shared/sheet/BottomSheet';
import { PageBehindSheets } from '@/ui/shared/sheet/SheetStack';
import { PaperProviderWrapper } from '@/ui/shared/theme/PaperProviderWrapper';
import { BridgeProvider } from './bridges/BridgeProvider';
import { AppNavigationContainer } from './navigation/AppNavigationContainer';
import { launchLink } from './navigation/launchLink';
import { LaunchNotificationOnce, launchNotification } from './navigation/launchNotification';
import { SignOutCleaner } from './SignOutCleaner';

// Until it is known who is signed in, and whose texts the device keeps.
drafts.close();

// Once, before any navigator exists.
enableScreens();

/** No page before the sign-in opens a sheet, so none of them waits for the code of sheets and their animations. */
const SheetsOfMember = ({ children }: PropsWithChildren) =>
  useSession().accessToken ? (
    <BottomSheetHost>{children}</BottomSheetHost>
  ) : (
    <PageBehindSheets>{children}</PageBehindSheets>
  );

/** The sign-in page keeps nothing in the store, and does not wait for its code. */
const StoreOfMember = ({ children }: PropsWithChildren) => {
  const { IS_BUILD } = useConfig();
  const isSignedIn = !!useSession().accessToken;
  return (
    <MobileStoreProvider devTools={!IS_BUILD} isNeeded={isSignedIn}>
      {children}
    </MobileStoreProvider>
  );
};

/** The member's language and colours. */
const Look = ({ children }: PropsWithChildren) => {
  const { languageTag } = useLocale();
  const dark = useDarkMode();
  // Android would go on drawing its clock in white, on a light page too.
  useEffect(() => StatusBar.setBarStyle(dark ? 'light-content' : 'dark-content'), [dark]);
  return (
    <TranslateMessageProvider locale={languageTag}>
      <QuietDecoration>
        <PaperProviderWrapper dark={dark}>{children}</PaperProviderWrapper>
      </QuietDecoration>
    </TranslateMessageProvider>
  );
};

/** What fails beside the pages, such as a dialog or a sheet, has no page of its own to say so. */
const drawFault = (tryAgain: () => void) => (
  <Look>
    <PageFailedPage onTryAgain={tryAgain} />
  </Look>
);

/** Each layer sees every layer above it; the order is part of how they work. */
const Layers = () => {
  // Android can close the window and let the app run on, as when the member changes the size of all texts.
  useEffect(
    () => () => {
      launchLink.startAnew();
      launchNotification.startAnew();
    },
    [],
  );
  return (
    <LoggerProvider>
      <AnalyticsProvider>
        <FaultBoundary fallback={drawFault}>
          <BridgeProvider>
            <LaunchNotificationOnce>
              <AuthProvider>
                <SignOutCleaner />
                <AxiosProvider>
                  <ApiContainerProvider>
                    <PusherProvider>
                      <StoreOfMember>
                        <GestureHandlerRootView
                          style={styles.root}
                          onStartShouldSetResponderCapture={noteTouch}
                        >
                          <Look>
                            <SheetsOfMember>
                              <AppNavigationContainer />
                            </SheetsOfMember>
                          </Look>
                        </GestureHandlerRootView>
                      </StoreOfMember>
                    </PusherProvider>
                  </ApiContainerProvider>
                </AxiosProvider>
              </AuthProvider>
            </LaunchNotificationOnce>
          </BridgeProvider>
        </FaultBoundary>
      </AnalyticsProvider>
    </LoggerProvider>
  );
};

/** What an Android phone has drawn keeps its size when the member changes that of everything: it is drawn anew. */
export const App = () => {
  const { scale } = useWindowDimensions();
  return <Layers key={Platform.OS === 'android' ? scale : undefined} />;
};

const styles = StyleSheet.create({ root: { flex: 1 } });
