import Storage from '@react-native-async-storage/async-storage';
import { CommonActions, NavigationContainer, useNavigationContainerRef } from '@react-navigation/native';
import { createNativeStackNavigator } from '@react-navigation/native-stack';
import { act, fireEvent, render, screen } from '@testing-library/react-native';
import { type ComponentType, Fragment, type PropsWithChildren } from 'react';
import { Text } from 'react-native';
import { of } from 'rxjs';
import { ApiContainerContext } from '@/api/http/ApiContainerProvider';
import { drafts } from '@/core/drafts/drafts';
import type { Errand } from '@/core/drafts/Errands';
import { NavigationGuardStateType } from '@/core/hooks/useNavigationGuardState';
import { spacesActions } from '@/store/workspace/spaces/actions';
import { createScreenWorkspace } from '../testing/createScreenWorkspace';
import { useLeaveWhenFailed } from '../useLeaveWhenFailed';
import { FailureNotice } from './FailureNotice';
import { useBeginErrand } from './useBeginErrand';

const Stack = createNativeStackNavigator();
let beginAt: Record<string, ReturnType<typeof useBeginErrand>>;

const Conversation = ({ route: { params } }: { route: { params?: { conversationId: string } } }) => {
  const { conversationId = '' } = params ?? {};
  beginAt[conversationId] = useBeginErrand(conversationId, `Customer ${conversationId}`);
  return <Text>{`Thread ${conversationId}`}</Text>;
};

const Gone = () => {
  useLeaveWhenFailed({ type: NavigationGuardStateType.failed, message: 'Not found', goneId: 'a' });
  return null;
};

const App = ({
  onNavigation,
}: {
  onNavigation: (ref: ReturnType<typeof useNavigationContainerRef>) => void;
}) => {
  const navigation = useNavigationContainerRef();
  onNavigation(navigation);
  return (
    <NavigationContainer ref={navigation}>
      <Stack.Navigator>
        <Stack.Screen name="Dashboard">{() => <Text>Inbox</Text>}</Stack.Screen>
        <Stack.Screen name="ConversationDetail" component={Conversation as never} />
        <Stack.Screen name="PostDetail" component={Gone} />
      </Stack.Navigator>
      <FailureNotice navigation={navigation as never} />
    </NavigationContainer>
  );
};

const start = (Around: ComponentType<PropsWithChildren> = Fragment) => {
  let navigation: ReturnType<typeof useNavigationContainerRef>;
  const workspace = createScreenWorkspace(
    spacesActions.upsertMany([{ id: 's' }, { id: 't' }] as never),
    spacesActions.setCurrentItemId('s'),
  );
  const app = (
    <Around>
      <App
        onNavigation={(ref) => {
          navigation = ref;
        }}
      />
    </Around>
  );
  const view = render(app, { wrapper: workspace.wrapper });
  return {
    ...workspace,
    ...view,
    open: (conversationId: string) =>
      act(() => navigation.dispatch(CommonActions.navigate('ConversationDetail', { conversationId }))),
    back: () => act(() => navigation.goBack()),
  };
};

beforeEach(() => {
  jest.useFakeTimers();
  beginAt = {};
  drafts.enter('nobody');
  drafts.enter('mio');
  drafts.open();
});
afterEach(() => jest.useRealTimers());

it('what fails behind the member names its customer and leads there, one after another', () => {
  const app = start();
  for (const id of ['a', 'b']) {
    app.open(id);
    app.back();
  }
  app.open('c');
  act(() => {
    beginAt.a('reply').fail('Refused');
    beginAt.b('note').fail('Too late');
    beginAt.c('reply').fail('Seen here');
  });
  screen.getByText('Seen here');
  expect(screen.queryByText(/Customer c/)).toBeNull();
  screen.getByText('Check your reply to Customer a');
  screen.getByText('1 more');

  fireEvent.press(screen.getByText('Open'));
  screen.getByText('Thread a');
  screen.getByText('Check your note about Customer b');
  jest.advanceTimersByTime(1_000);
  fireEvent.press(screen.getByLabelText('Close'));
  expect(screen.queryByText(/Customer/)).toBeNull();
});

it('what failed in a space that is gone is told in the next one, which nothing leads out of', () => {
  const { dispatch } = start();
  const errand = { what: 'reply', recordId: 'a', name: 'Uma', spaceId: 's', page: { name: 'Gone' } };
  act(() => drafts.errands.begin(errand as Errand).fail('Refused'));
  screen.getByText('Open');
  dispatch(spacesActions.setCurrentItemId('t'));
  expect(screen.queryByText(/Uma/)).toBeNull();
  dispatch(spacesActions.removeMany(['s']), spacesActions.stateLoaded(true));
  screen.getByText('Check your reply to Uma');
  expect(screen.queryByText('Open')).toBeNull();
});

it('nobody is led again to a record that is gone', () => {
  start();
  const errand = {
    what: 'decision',
    recordId: 'a',
    name: 'Post a',
    spaceId: 's',
    page: { name: 'PostDetail' },
  };
  act(() => drafts.errands.begin(errand as Errand).fail('Refused'));
  // The test before has ended with a tap.
  jest.advanceTimersByTime(10_000);
  fireEvent.press(screen.getByText('Open'));
  screen.getByText('Not found');
  expect(screen.queryByText('Check Post a')).toBeNull();
  screen.getByText('Inbox');
});

it('a page of the same record leaves what failed on another one to the way back', () => {
  const errand = { what: 'note', recordId: 'c', name: 'Uma', spaceId: 's', page: { name: 'ContactNotes' } };
  start().open('c');
  act(() => drafts.errands.begin(errand as Errand).fail('Refused'));
  screen.getByText('Check your note about Uma');
});

it('a reply that had not gone out when the app ended is told at the next start, and one that had arrived is not', async () => {
  const errandOf = (recordId: string, name: string) => ({
    ...{ what: 'reply', recordId, name, spaceId: 's', page: { name: 'ConversationDetail', params: {} } },
    ...{ id: name.length, at: 0 },
  });
  const kept = {
    'member/errands': { errands: [errandOf('a', 'Uma'), errandOf('b', 'Robin')] },
    'a/reply': { text: 'It is, until six.' },
    'b/reply': { text: '' },
  };
  for (const [key, value] of Object.entries(kept)) await Storage.setItem(key, JSON.stringify(value));
  drafts.enter('nobody');
  drafts.enter('mio');
  drafts.open();
  const api = { get: () => ({ fetchConversationMessages: () => of({ data: [] }) }) };
  start(({ children }) => (
    <ApiContainerContext.Provider value={api as never}>{children}</ApiContainerContext.Provider>
  ));
  await act(() => jest.advanceTimersByTimeAsync(1_000));
  screen.getByText('Check your reply to Uma');
  expect(screen.queryByText(/more/)).toBeNull();
  await Storage.clear();
});
