import { createNativeStackNavigator } from '@react-navigation/native-stack';
import { Platform } from 'react-native';
import type { UserLoginStackParamList } from '../routes';
import { ForgotPasswordPage } from './ForgotPasswordPage';
import { GetSigninLinkPage } from './GetSigninLinkPage';
import { LoginPage } from './LoginPage';
import { SSOLoginPage } from './SSOLoginPage';
import { SSOLoginWebviewPage } from './SSOLoginWebviewPage';
import { TfaLoginPage } from './TfaLoginPage';

const Stack = createNativeStackNavigator<UserLoginStackParamList>();

/** All that a member sees until they are signed in. */
export const UserLoginPage = () => (
  <Stack.Navigator
    initialRouteName="Login"
    screenOptions={{
      headerShown: false,
      animation: Platform.OS === 'android' ? 'fade_from_bottom' : 'slide_from_right',
    }}
  >
    <Stack.Screen name="Login" component={LoginPage} />
    <Stack.Screen name="ForgotPassword" component={ForgotPasswordPage} />
    <Stack.Screen name="TfaLogin" component={TfaLoginPage} />
    <Stack.Screen name="GetSigninLink" component={GetSigninLinkPage} />
    <Stack.Screen name="SSOLogin" component={SSOLoginPage} />
    <Stack.Screen
      name="SSOLoginWebview"
      component={SSOLoginWebviewPage}
      options={({ route }) => ({
        headerShown: true,
        headerBackButtonDisplayMode: 'minimal',
        title: route.params.uri,
      })}
    />
  </Stack.Navigator>
);
