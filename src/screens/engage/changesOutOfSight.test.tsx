import { CommonActions, NavigationContainer, useNavigationContainerRef } from '@react-navigation/native';
import { createNativeStackNavigator } from '@react-navigation/native-stack';
import { act, fireEvent, render, screen } from '@testing-library/react-native';
import { Text } from 'react-native';
import { drafts } from '@/core/drafts/drafts';
import { conversationsUtils } from '@/store/engage/conversations/conversationsUtils';
import { spacesActions } from '@/store/workspace/spaces/actions';
import { FailureNotice } from '../failures/FailureNotice';
import { useBeginErrand } from '../failures/useBeginErrand';
import { createScreenWorkspace } from '../testing/createScreenWorkspace';
import { useConversationUpdates } from './conversation/useConversationUpdates';
import { useMessageUpdates } from './conversation/useMessageUpdates';
import { useUpdateConversation } from './inbox/useUpdateConversation';

const Stack = createNativeStackNavigator();
let inInbox: ReturnType<typeof useUpdateConversation>['updateConversation'];
let inHeader: ReturnType<typeof useConversationUpdates>;
const inThread: Record<string, ReturnType<typeof useMessageUpdates>> = {};

const Inbox = () => {
  inInbox = useUpdateConversation('sidenav').updateConversation;
  return null;
};

const Thread = ({ route: { params } }: { route: { params?: object } }) => {
  const { conversationId: id } = params as { conversationId: string };
  const begin = useBeginErrand(id, `Customer ${id}`);
  inThread[id] = useMessageUpdates({ canUseMacro: true, begin });
  inHeader = useConversationUpdates({ id }, () => navigation.goBack(), begin);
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

const PATCH = 'ConversationApiService.simplePatch';
const toUma = (lastMessage: string) => ({
  id: 'a',
  participants: [{ id: 'p', name: 'Uma' }],
  lastMessage: { id: lastMessage, isInbound: true },
});

const start = () => {
  const workspace = createScreenWorkspace(
    spacesActions.upsertMany([{ id: 's' }] as never),
    spacesActions.setCurrentItemId('s'),
    ...conversationsUtils.upsertConversations([toUma('first')] as never),
  );
  render(<App />, { wrapper: workspace.wrapper });
  return workspace;
};
const open = (conversationId: string) =>
  act(() => navigation.dispatch(CommonActions.navigate('ConversationDetail', { conversationId })));

beforeEach(() => {
  jest.useFakeTimers();
  drafts.enter('nobody');
  drafts.enter('mio');
  drafts.open();
});
afterEach(() => jest.useRealTimers());

it('whoever closes a conversation in which the customer has just written is led back to it', () => {
  const { answer } = start();
  const close = (lastMessage: string) => {
    act(() => inInbox({ state: 'CLOSE' }, 'a'));
    answer(PATCH, { ...toUma(lastMessage), state: 'CLOSE' });
  };
  close('first');
  expect(screen.queryByText('Check Uma')).toBeNull();
  close('second');
  screen.getByText('Check Uma');
  screen.getByText(/^The customer has written/);

  open('a');
  act(() => inHeader.onStateUpdate('CLOSE'));
  answer(PATCH, { ...toUma('third'), state: 'CLOSE' });
  screen.getByText('Thread a');
  act(() => inHeader.onStateUpdate('CLOSE'));
  answer(PATCH, { ...toUma('third'), state: 'CLOSE' });
  expect(screen.queryByText('Thread a')).toBeNull();
});

it('a change that is refused when the member is at another customer says whose it was', () => {
  const { refuse } = start();
  act(() => inInbox({ state: 'CLOSE' }, 'a'));
  refuse(PATCH, {});
  screen.getByText(/^An error/);
  expect(screen.queryByText(/Uma/)).toBeNull();

  // Without any answer, the row stays away.
  act(() => inInbox({ state: 'CLOSE' }, 'a'));
  act(() => jest.advanceTimersByTime(30_000));
  screen.getByText('Check Uma');
  fireEvent.press(screen.getByLabelText('Close'));
  expect(screen.queryByText('Check Uma')).toBeNull();

  act(() => inInbox({ state: 'CLOSE' }, 'a'));
  open('b');
  refuse(PATCH, {});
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
});
