import { NavigationContainer, NavigationContext, NavigationRouteContext } from '@react-navigation/native';
import { createNativeStackNavigator } from '@react-navigation/native-stack';
import { act, render, waitFor } from '@testing-library/react-native';
import { of } from 'rxjs';
import type { ApiContainer } from '@/api/http/ApiContainer';
import { ApiContainerContext } from '@/api/http/ApiContainerProvider';
import { COMPOSE_V1_INITIAL_VALUE } from '@/shared/compose/initialValues';
import { profilesActions } from '@/store/workspace/profiles/actions';
import { spacesActions } from '@/store/workspace/spaces/actions';
import { createScreenWorkspace } from '../testing/createScreenWorkspace';
import { useComposePageHelper } from './useComposePageHelper';

const Stack = createNativeStackNavigator();
const metadata = { textLength: 2 };
const channel = { id: 'page', network: 'facebook' };
const getPostPreviews = jest.fn((..._asked: unknown[]) => of({ publishPosts: [{ channel, metadata }] }));
const create = jest.fn((..._sent: unknown[]) => of([{ id: 'post' }]));
const service = { create, getPostPreviews };
const api = { get: () => service } as unknown as ApiContainer;

let page: ReturnType<typeof useComposePageHelper>;
let drawings = 0;
const inSpace = () =>
  createScreenWorkspace(
    spacesActions.upsertMany([{ id: 's' }] as never),
    spacesActions.setCurrentItemId('s'),
    profilesActions.upsertMany([{ ...channel, spaceIds: null }] as never),
  );
const Compose = () => {
  drawings += 1;
  // A page that is drawn without end would go on until no memory is left.
  if (drawings > 100) throw new Error('The page is drawn without end.');
  page = useComposePageHelper({
    mode: 'composeValueV2',
    value: { ...COMPOSE_V1_INITIAL_VALUE, socialProfiles: ['page'] },
  });
  return null;
};

it('another host hands in no more than what to start from, anew each time, and gets its previews', () => {
  jest.useFakeTimers();
  const { wrapper } = inSpace();
  render(
    <ApiContainerContext.Provider value={api}>
      <NavigationContainer>
        <Stack.Navigator>
          <Stack.Screen name="Compose" component={Compose} />
        </Stack.Navigator>
      </NavigationContainer>
    </ApiContainerContext.Provider>,
    { wrapper },
  );
  act(() => jest.advanceTimersByTime(4_000));
  expect(getPostPreviews.mock.calls).toEqual([['s', [expect.objectContaining({ channelId: 'page' })]]]);
  expect(page.postPreviewsMetadata).toEqual([{ profile: channel, textLength: 2 }]);
  jest.useRealTimers();
});

it('another host sends to a channel that was chosen this moment, and is led on by a page that knows of no others', async () => {
  const { wrapper } = inSpace();
  const backAction = { type: 'GO_ON' };
  const dispatch = jest.fn();
  const route = { key: 'compose', name: 'Compose', params: { backAction } };
  render(
    <ApiContainerContext.Provider value={api}>
      <NavigationContext.Provider value={{ dispatch } as never}>
        <NavigationRouteContext.Provider value={route}>
          <Compose />
        </NavigationRouteContext.Provider>
      </NavigationContext.Provider>
    </ApiContainerContext.Provider>,
    { wrapper },
  );
  act(() => page.form.set('socialProfiles', []));
  await waitFor(() => expect(page.form.value.socialProfiles).toEqual([]));
  act(() => {
    page.form.set('socialProfiles', ['page']);
    page.onSubmit();
  });
  await waitFor(() => expect(dispatch).toHaveBeenCalledWith(backAction));
  expect(create).toHaveBeenCalledWith('s', [expect.objectContaining({ channelId: 'page' })]);
});
