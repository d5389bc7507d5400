import {
  CommonActions,
  NavigationContainer,
  StackActions,
  useNavigationContainerRef,
} from '@react-navigation/native';
import { createNativeStackNavigator } from '@react-navigation/native-stack';
import { act, render, renderHook, screen } from '@testing-library/react-native';
import { Text } from 'react-native';
import { TranslateMessageProvider } from '@/i18n/TranslateMessageProvider';
import { showAlert } from '@/platform/alert';
import { useCanDeactivatePage } from './useCanDeactivatePage';

jest.mock('@/platform/alert', () => ({ showAlert: jest.fn() }));

const Stack = createNativeStackNavigator<{ List: undefined; Form: { isDirty: boolean } }>();
const onDiscard = jest.fn();

const List = () => <Text>list</Text>;
const Form = ({ route }: { route: { params: { isDirty: boolean } } }) => {
  useCanDeactivatePage(route.params.isDirty, onDiscard);
  return <Text>form</Text>;
};

beforeEach(() => jest.clearAllMocks());

const start = () => {
  const { current: navigation } = renderHook(() => useNavigationContainerRef()).result;
  render(
    <TranslateMessageProvider locale="en">
      <NavigationContainer ref={navigation}>
        <Stack.Navigator>
          <Stack.Screen name="List" component={List} />
          <Stack.Screen name="Form" component={Form} />
        </Stack.Navigator>
      </NavigationContainer>
    </TranslateMessageProvider>,
  );
  return {
    open: (isDirty: boolean) => act(() => navigation.dispatch(StackActions.push('Form', { isDirty }))),
    save: () => act(() => navigation.dispatch(CommonActions.setParams({ isDirty: false }))),
    goBack: () => act(() => navigation.goBack()),
  };
};

it('asks before unsaved changes are lost, and only then', () => {
  const { open, goBack } = start();
  open(false);
  goBack();
  expect(screen.queryByText('form')).toBeNull();
  expect(showAlert).not.toHaveBeenCalled();

  open(true);
  goBack();
  expect(screen.getByText('form')).toBeTruthy();
  expect(showAlert).toHaveBeenCalledTimes(1);
  const [{ title, buttons = [] }] = jest.mocked(showAlert).mock.calls[0];
  expect([title, ...buttons.map(({ text }) => text)]).toEqual(['Discard changes?', "Don't leave", 'Discard']);
  expect(onDiscard).not.toHaveBeenCalled();

  act(() => buttons[1].onPress?.());
  expect(screen.queryByText('form')).toBeNull();
  expect(onDiscard).toHaveBeenCalledTimes(1);
  expect(showAlert).toHaveBeenCalledTimes(1);
});

it('leaves no second screen when a save closed the first one under the question', () => {
  const { open, save, goBack } = start();
  open(false);
  open(true);
  goBack();
  save();
  goBack();
  const [{ buttons = [] }] = jest.mocked(showAlert).mock.calls[0];
  act(() => buttons[1].onPress?.());
  expect(screen.getByText('form')).toBeTruthy();
  expect(onDiscard).not.toHaveBeenCalled();
});
