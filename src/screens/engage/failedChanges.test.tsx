import { CommonActions, NavigationContainer, useNavigationContainerRef } from '@react-navigation/native';
import { createNativeStackNavigator } from '@react-navigation/native-stack';
import { act, render, screen } from '@testing-library/react-native';
import { Text } from 'react-native';
import { drafts } from '@/core/drafts/drafts';
import { conversationsActions } from '@/store/engage/conversations/actions';
import { spacesActions } from '@/store/workspace/spaces/actions';
import { FailureNotice } from '../failures/FailureNotice';
import { useBeginErrand } from '../failures/useBeginErrand';
import { createScreenWorkspace } from '../testing/createScreenWorkspace';
import { useMessageUpdates } from './conversation/useMessageUpdates';
import { useUpdateConversation } from './inbox/useUpdateConversation';

const Stack = createNativeStackNavigator();
let inInbox: ReturnType<typeof useUpdateConversation>;
const inThread: Record<string, ReturnType<typeof useMessageUpdates>> = {};

const Inbox = () => {
  inInbox = useUpdateConversation('sidenav');
  return null;
};

const Thread = ({ route: { params } }: { route: { params?: object } }) => {
  const { conversationId: id } = params as { conversationId: string };
  inThread[id] = useMessageUpdates({ canUseMacro: true, begin: useBeginErrand(id, `Customer ${id}`) });
  return <Text>{`Thread ${id}`}</Text>;
};

let navigation: ReturnType<typeof useNavigationContainerRef>;
const App = () => {
  navigation = useNavigationContainerRef();
  return (
    <NavigationContainer ref={navigation}>
      <Stack.Navigator>
        <Stack.Screen name="Dashboard" component={Inbox} />
        <Stack.Screen name="ConversationDetail" component={Thread} />
      </Stack.Navigator>
      <FailureNotice navigation={navigation as never} />
    </NavigationContainer>
  );
};

it('a change that is refused when the member is at another customer says whose it was', () => {
  jest.useFakeTimers();
  drafts.enter('mio');
  drafts.open();
  const conversation = { id: 'a', participants: [{ id: 'p', name: 'Uma' }] };
  const { refuse, wrapper } = createScreenWorkspace(
    spacesActions.upsertMany([{ id: 's' }] as never),
    spacesActions.setCurrentItemId('s'),
    conversationsActions.upsertMany([conversation] as never),
  );
  render(<App />, { wrapper });
  const open = (conversationId: string) =>
    act(() => navigation.dispatch(CommonActions.navigate('ConversationDetail', { conversationId })));

  act(() => inInbox({ state: 'CLOSE' }, 'a'));
  refuse('ConversationApiService.simplePatch', {});
  screen.getByText(/^An error/);
  expect(screen.queryByText(/Uma/)).toBeNull();

  act(() => inInbox({ state: 'CLOSE' }, 'a'));
  open('b');
  refuse('ConversationApiService.simplePatch', {});
  screen.getByText('Check Uma');

  act(() => inThread.b.onMessageAction('m', 'comment', { action: 'HIDE' }));
  act(() => inThread.b.onSentimentChange('m', 'NEGATIVE'));
  refuse('ConversationMessagesApiService.updateEnrichments', {});
  expect(screen.queryByText(/Customer b/)).toBeNull();
  act(() => navigation.goBack());
  open('a');
  expect(screen.queryByText('Check Uma')).toBeNull();
  refuse('ConversationMessagesApiService.updateMessageAction', {});
  screen.getByText('Check Customer b');
  jest.useRealTimers();
});
