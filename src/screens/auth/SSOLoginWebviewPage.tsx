import type { NativeStackScreenProps } from '@react-navigation/native-stack';
import { memo, useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { useConfig } from '@/core/config/useConfig';
import { useSafeAreaInsets } from '@/platform/safeArea';
import { ProgressBar } from '@/ui/shared/feedback/ProgressBar';
import { KeyboardRoom } from '@/ui/shared/page/KeyboardRoom';
import { ScreenWrapper } from '@/ui/shared/page/ScreenWrapper';
import { Webview } from '@/ui/shared/Webview';
import type { UserLoginStackParamList } from '../routes';
import { readSsoReturn } from './loginLink';
import { getSsoDestination } from './ssoNavigation';

type Props = NativeStackScreenProps<UserLoginStackParamList, 'SSOLoginWebview'>;

const ANDROID_HEADER_HEIGHT = 56;

/** The organization's sign-in page, where the system has no browser for it. Its last step is a link to the app. */
export const SSOLoginWebviewPage = memo(({ route, navigation }: Props) => {
  const { LINK_URI_SCHEME } = useConfig();
  const { top } = useSafeAreaInsets();
  const [isLoading, setLoading] = useState(false);

  const showTitle = (title?: string) => {
    if (title) navigation.setOptions({ title });
  };
  const mayLoad = ({ url }: { url: string }) => {
    const destination = getSsoDestination(url, `${LINK_URI_SCHEME}://`);
    if (destination === 'app') {
      navigation.navigate('Login', readSsoReturn(url, route.params.isByLink), { pop: true, merge: true });
    }
    return destination === 'webView';
  };

  return (
    <KeyboardRoom top={top + ANDROID_HEADER_HEIGHT}>
      <ScreenWrapper withScrollView={false}>
        {isLoading && (
          <View>
            <ProgressBar />
          </View>
        )}
        <Webview
          source={{ uri: route.params.uri }}
          incognito
          sharedCookiesEnabled
          domStorageEnabled
          startInLoadingState
          onLoadStart={({ nativeEvent }) => {
            setLoading(true);
            showTitle(nativeEvent.title);
          }}
          onLoad={({ nativeEvent }) => showTitle(nativeEvent.title)}
          onLoadEnd={() => setLoading(false)}
          onShouldStartLoadWithRequest={mayLoad}
          style={styles.page}
        />
      </ScreenWrapper>
    </KeyboardRoom>
  );
});

const styles = StyleSheet.create({ page: { flex: 1 } });
