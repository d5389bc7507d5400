import { NavigationContainer } from '@react-navigation/native';
import { createNativeStackNavigator } from '@react-navigation/native-stack';
import { act, render, screen } from '@testing-library/react-native';
import { Provider } from 'react-redux';
import { combineReducers, legacy_createStore } from 'redux';
import { TranslateMessageProvider } from '@/i18n/TranslateMessageProvider';
import type { StoreAction } from '@/store/core/actions';
import { organizationsActions } from '@/store/workspace/organizations/actions';
import { organizationsReducer } from '@/store/workspace/organizations/slice';
import { spacesActions } from '@/store/workspace/spaces/actions';
import { spacesReducer } from '@/store/workspace/spaces/slice';
import { Text } from '@/ui/shared/Text';
import { PaperProviderWrapper } from '@/ui/shared/theme/PaperProviderWrapper';
import type { RootStackParamList } from '../routes';
import { SpaceHomePage } from './SpaceHomePage';

const mockAsk = jest.fn();
jest.mock('./SpaceStack', () => {
  const { Text } = jest.requireActual('@/ui/shared/Text');
  const { useEffect } = jest.requireActual('react');
  const SpaceStack = () => {
    useEffect(mockAsk, []);
    return <Text>Screens of the space</Text>;
  };
  return { SpaceStack };
});
jest.mock('@/api/http/ApiContainerProvider', () => {
  const service = { getGroupTraits: () => jest.requireActual('rxjs').EMPTY };
  return { useApiService: () => service };
});

const Stack = createNativeStackNavigator<RootStackParamList>();

const Root = ({ isReady, spaceId }: { isReady: boolean; spaceId?: string }) => (
  <NavigationContainer>
    {isReady && (
      <Stack.Navigator>
        <Stack.Screen name="SpaceHome" component={SpaceHomePage} initialParams={{ spaceId }} />
        <Stack.Screen name="NoSpaceFound">{() => <Text>No space</Text>}</Stack.Screen>
        <Stack.Screen name="SpaceLocked">{() => <Text>Locked</Text>}</Stack.Screen>
      </Stack.Navigator>
    )}
  </NavigationContainer>
);

const space = (id: string) => ({ id, name: `Space ${id}`, organizationId: 'o' });
const load = (...ids: string[]) => [
  spacesActions.fetchItems.success(ids.map(space), spacesActions.fetchItems()),
  spacesActions.stateLoaded(true),
];
const lastTimeIn = spacesActions.setCurrentItemId;

/** The page opens after the member's record has come; the spaces may be there already, or come later. */
const open = async (before: StoreAction[], after: StoreAction[], spaceId?: string) => {
  const store = legacy_createStore(
    combineReducers({ spaces: spacesReducer, organizations: organizationsReducer }) as never,
  );
  for (const action of before) store.dispatch(action);
  const draw = (isReady: boolean) => (
    <Provider store={store}>
      <TranslateMessageProvider locale="en">
        <PaperProviderWrapper dark={false}>
          <Root isReady={isReady} spaceId={spaceId} />
        </PaperProviderWrapper>
      </TranslateMessageProvider>
    </Provider>
  );
  const page = render(draw(false));
  page.rerender(draw(true));
  for (const action of after) await act(async () => void store.dispatch(action));
  await act(async () => {});
  return (store.getState() as unknown as { spaces: { currentItemId?: string } }).spaces.currentItemId;
};

it.each([
  ['the space of the last time', undefined, [lastTimeIn('b')], 'b'],
  ['the first one, when the last is gone', undefined, [lastTimeIn('x')], 'a'],
  ['the one that the route names', 'b', [lastTimeIn('a')], 'b'],
  ['the last one, when the route names an unknown one', 'x', [lastTimeIn('b')], 'b'],
])('opens %s', async (_why, spaceId, before, opened) => {
  expect(await open(before, load('a', 'b'), spaceId)).toBe(opened);
  expect(screen.getByText(`Space ${opened} selected`)).toBeTruthy();
  expect(await open([...before, ...load('a', 'b')], [], spaceId)).toBe(opened);
  expect(screen.getByText('Screens of the space')).toBeTruthy();
});

it('makes the space current before its screens ask for anything, also when it was so before', async () => {
  const sent: string[] = [];
  const choose = jest.spyOn(spacesActions, 'setCurrentItemId');
  const before = [lastTimeIn('b'), ...load('a', 'b')];
  choose.mockImplementation((id) => {
    sent.push('choose');
    return lastTimeIn(id);
  });
  mockAsk.mockImplementation(() => void sent.push('ask'));
  await open(before, []);
  choose.mockRestore();
  mockAsk.mockReset();
  expect(sent).toEqual(['choose', 'ask']);
});

it('leads members without a space, or with a locked one, elsewhere', async () => {
  await open(load(), []);
  expect(screen.getByText('No space')).toBeTruthy();
  const settings = organizationsActions.fetchSettings.success(
    { restrictMobileAccess: true },
    organizationsActions.fetchSettings(),
  );
  await open(load('a'), [settings]);
  expect(screen.getByText('Locked')).toBeTruthy();
});
