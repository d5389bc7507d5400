import { createNavigationContainerRef, NavigationContainer, StackActions } from '@react-navigation/native';
import { createNativeStackNavigator } from '@react-navigation/native-stack';
import { act, render, screen } from '@testing-library/react-native';
import { Text } from 'react-native';
import { useNavigation } from '@/core/hooks/page';
import { leaveScreen } from './leaveScreen';

const Stack = createNativeStackNavigator();

let leave = () => {};

const Post = () => {
  const navigation = useNavigation();
  leave = () => leaveScreen(navigation as never);
  return <Text>Post</Text>;
};

it('a screen that a link has opened leads to the dashboard, and nobody goes back to it', () => {
  const ref = createNavigationContainerRef<{ Dashboard: undefined; PostDetail: undefined }>();
  const names = () => ref.getRootState()?.routes.map(({ name }) => name);
  render(
    <NavigationContainer ref={ref}>
      <Stack.Navigator initialRouteName="PostDetail">
        <Stack.Screen name="Dashboard">{() => <Text>Inbox</Text>}</Stack.Screen>
        <Stack.Screen name="PostDetail" component={Post} />
      </Stack.Navigator>
    </NavigationContainer>,
  );
  act(() => leave());
  expect(screen.getByText('Inbox')).toBeTruthy();
  expect(names()).toEqual(['Dashboard']);

  act(() => ref.dispatch(StackActions.push('PostDetail')));
  act(() => leave());
  expect(names()).toEqual(['Dashboard']);
});
