import { NavigationContainer } from '@react-navigation/native';
import { createNativeStackNavigator } from '@react-navigation/native-stack';
import { render } from '@testing-library/react-native';
import { of } from 'rxjs';
import { ApiContainerContext } from '@/api/http/ApiContainerProvider';
import { conversationsActions } from '@/store/engage/conversations/actions';
import { spacesActions } from '@/store/workspace/spaces/actions';
import { createScreenWorkspace } from '../../testing/createScreenWorkspace';
import { useFetchSectionConversation } from './useFetchSectionConversation';

const Stack = createNativeStackNavigator();
const READ = 'ProjectApiService.readSectionConversation';
const section = { projectId: 'p', sectionId: 's' };

const Page = () => {
  useFetchSectionConversation('c', section);
  return null;
};

it('a conversation that only its project shows to the member stays after the app has looked for news of it', () => {
  const { answer, dispatch, refuse, sentCount, state, wrapper } = createScreenWorkspace(
    spacesActions.setCurrentItemId('space'),
  );
  const conversationApi = { getReplyBox: () => of(null) };
  const api = { get: () => conversationApi };
  render(
    <ApiContainerContext.Provider value={api as never}>
      <NavigationContainer>
        <Stack.Navigator>
          <Stack.Screen name="ConversationDetail" component={Page} />
        </Stack.Navigator>
      </NavigationContainer>
    </ApiContainerContext.Provider>,
    { wrapper },
  );
  answer(READ, { id: 'c' });
  expect(sentCount(READ)).toBe(1);
  // As after each time away.
  dispatch(conversationsActions.fetchItem({ id: 'c' }, { restart: true }));
  refuse('ConversationApiService.getConversation', { httpStatusCode: 403 });
  expect(sentCount(READ)).toBe(2);
  answer(READ, { id: 'c' });
  expect(state().conversations.ids).toEqual(['c']);
});
