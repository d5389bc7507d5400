import { createNativeStackNavigator } from '@react-navigation/native-stack';
import { KeyboardAvoidingView, StyleSheet } from 'react-native';
import { ComposePageProvider } from './page/ComposePageProvider';
import { useComposePageHelper } from './page/useComposePageHelper';
import { useComposeInitializerResolver } from './start/useComposeInitializerResolver';
import type { ComposeStackParamList } from './steps/composeSteps';
import { ExtrasTabPage } from './steps/ExtrasTabPage';
import { FormTabsPage } from './steps/FormTabsPage';
import { PreviewTabPage } from './steps/PreviewTabPage';
import { ViolationsTabPage } from './steps/ViolationsTabPage';

const Stack = createNativeStackNavigator<ComposeStackParamList>();

/** Where a member writes a post for one or more channels, or changes or copies one. */
export const ComposePage = () => {
  const page = useComposePageHelper(useComposeInitializerResolver());
  return (
    <ComposePageProvider {...page}>
      <KeyboardAvoidingView behavior="padding" style={styles.page}>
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
