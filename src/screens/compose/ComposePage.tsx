import { createNativeStackNavigator } from '@react-navigation/native-stack';
import { KeyboardAvoidingView, Platform, StyleSheet } from 'react-native';
import { NavigationGuardStateType } from '@/core/hooks/useNavigationGuardState';
import { useIntl } from '@/i18n/useIntl';
import { useLeaveWhenFailed } from '../useLeaveWhenFailed';
import { ComposePageProvider } from './page/ComposePageProvider';
import { useComposePageHelper } from './page/useComposePageHelper';
import { useComposeInitializerResolver } from './start/useComposeInitializerResolver';
import { useEditedChannel } from './start/useEditedChannel';
import type { ComposeStackParamList } from './steps/composeSteps';
import { ExtrasTabPage } from './steps/ExtrasTabPage';
import { FormTabsPage } from './steps/FormTabsPage';
import { PreviewTabPage } from './steps/PreviewTabPage';
import { ViolationsTabPage } from './steps/ViolationsTabPage';

/** Between the keyboard and the field that is written in. */
const ROOM_BELOW_FIELD = 16;

const Stack = createNativeStackNavigator<ComposeStackParamList>();

/** Where a member writes a post for one or more channels, or changes or copies one. */
export const ComposePage = () => {
  const { formatMessage } = useIntl();
  const resolved = useComposeInitializerResolver();
  // Saved from here, they would become an ordinary post.
  const isStories = (resolved?.value as { type?: string } | null | undefined)?.type === 'stories';
  useLeaveWhenFailed({
    type: isStories ? NavigationGuardStateType.failed : NavigationGuardStateType.pending,
    message: formatMessage({ id: 'compose.storiesUnsupported' }),
  });
  useLeaveWhenFailed(useEditedChannel(resolved));
  const page = useComposePageHelper(isStories ? undefined : resolved);
  return (
    <ComposePageProvider {...page}>
      {/* On an iPhone each list makes room for the keyboard by itself. */}
      <KeyboardAvoidingView
        behavior="padding"
        enabled={Platform.OS !== 'ios'}
        keyboardVerticalOffset={ROOM_BELOW_FIELD}
        style={styles.page}
      >
        <Stack.Navigator initialRouteName="Form" screenOptions={{ headerShown: false, animation: 'none' }}>
          <Stack.Screen name="Form" component={FormTabsPage} />
          <Stack.Screen name="Extras" component={ExtrasTabPage} />
          <Stack.Screen name="Preview" component={PreviewTabPage} />
          <Stack.Screen name="Violations" component={ViolationsTabPage} />
        </Stack.Navigator>
      </KeyboardAvoidingView>
    </ComposePageProvider>
  );
};

const styles = StyleSheet.create({ page: { flex: 1 } });
