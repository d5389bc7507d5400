import { createNavigationContainerRef, NavigationContainer, StackActions } from '@react-navigation/native';
import { createNativeStackNavigator } from '@react-navigation/native-stack';
import { act, render } from '@testing-library/react-native';
import { contactsActions } from '@/store/engage/contacts/actions';
import { conversationsActions } from '@/store/engage/conversations/actions';
import { plannerPostsActions } from '@/store/publish/plannerPosts/actions';
import { spacesActions } from '@/store/workspace/spaces/actions';
import { useFetchContactDetail } from './engage/contact/useFetchContactDetail';
import { useCurrentConversation } from './engage/conversation/useCurrentConversation';
import { useFetchPostDetail } from './planner/post/useFetchPostDetail';
import { createScreenWorkspace } from './testing/createScreenWorkspace';

const Stack = createNativeStackNavigator();

const KINDS = {
  plannerPosts: { actions: plannerPostsActions, read: 'PublishPostApiService.fetchItem' },
  contacts: { actions: contactsActions, read: 'ContactApiService.fetchContact' },
  conversations: { actions: conversationsActions, read: 'ConversationApiService.getConversation' },
};
type Kind = keyof typeof KINDS;

const Post = ({ id }: { id: string }) => {
  useFetchPostDetail(id);
  return null;
};
const Contact = ({ id }: { id: string }) => {
  useFetchContactDetail(id);
  return null;
};
const Conversation = ({ id }: { id: string }) => {
  useCurrentConversation(id, true);
  return null;
};
const PAGES = { plannerPosts: Post, contacts: Contact, conversations: Conversation };

const Page = ({ route }: { route: { params?: object } }) => {
  const { id, kind } = route.params as { id: string; kind: Kind };
  const Shown = PAGES[kind];
  return <Shown id={id} />;
};

it.each(Object.keys(KINDS) as Kind[])(
  'whoever comes back to a page from below another sees it anew: %s',
  (kind) => {
    const { actions, read } = KINDS[kind];
    const { wrapper, state, sentCount } = createScreenWorkspace(
      spacesActions.setCurrentItemId('s'),
      actions.upsertMany(['a', 'b'].map((id) => ({ id }) as never)),
    );
    const navigation = createNavigationContainerRef();
    render(
      <NavigationContainer ref={navigation}>
        <Stack.Navigator>
          <Stack.Screen name="ConversationDetail" component={Page} initialParams={{ id: 'a', kind }} />
          <Stack.Screen name="Other">{() => null}</Stack.Screen>
        </Stack.Navigator>
      </NavigationContainer>,
      { wrapper },
    );
    const go = (action: Parameters<typeof navigation.dispatch>[0]) => {
      const before = sentCount(read);
      act(() => navigation.dispatch(action));
      return [state()[kind].currentItemId, sentCount(read) - before];
    };
    go(StackActions.push('Other'));
    expect(go(StackActions.pop())).toEqual(['a', 0]);
    expect(go(StackActions.push('ConversationDetail', { id: 'b', kind }))[0]).toBe('b');
    expect(go(StackActions.pop())).toEqual(['a', 1]);
  },
);
