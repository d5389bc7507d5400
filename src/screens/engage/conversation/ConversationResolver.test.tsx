import { NavigationContainer } from '@react-navigation/native';
import { createNativeStackNavigator } from '@react-navigation/native-stack';
import { render } from '@testing-library/react-native';
import { NavigationGuardStateType } from '@/core/hooks/useNavigationGuardState';
import { createScreenWorkspace } from '../../testing/createScreenWorkspace';
import { ConversationResolver } from './ConversationResolver';

const { failed, success } = NavigationGuardStateType;
const Stack = createNativeStackNavigator();

it.each([
  ['is told once that there is nothing to show', [failed], 1],
  ['hears nothing of what the page can do without', [success, failed], 0],
])('a host that leads on by itself %s', (_what, types, count) => {
  const onFailed = jest.fn();
  render(
    <NavigationContainer>
      <Stack.Navigator>
        <Stack.Screen name="ConversationDetail">
          {() => (
            <ConversationResolver
              conversationId="c"
              guards={types.map((type) => ({ type }))}
              onFailed={() => onFailed()}
            />
          )}
        </Stack.Screen>
      </Stack.Navigator>
    </NavigationContainer>,
    { wrapper: createScreenWorkspace().wrapper },
  );
  expect(onFailed).toHaveBeenCalledTimes(count);
});
