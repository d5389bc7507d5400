import { createNativeStackNavigator } from '@react-navigation/native-stack';
import type { UserLoginStackParamList } from '../routes';
import { LoginPage } from './LoginPage';

const Stack = createNativeStackNavigator<UserLoginStackParamList>();

export const UserLoginPage = () => (
  <Stack.Navigator initialRouteName="Login" screenOptions={{ headerShown: false }}>
    <Stack.Screen name="Login" component={LoginPage} />
  </Stack.Navigator>
);
