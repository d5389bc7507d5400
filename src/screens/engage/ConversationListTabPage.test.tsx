import { NavigationContainer } from '@react-navigation/native';
import { createNativeStackNavigator } from '@react-navigation/native-stack';
import { render, screen } from '@testing-library/react-native';
import type { ComponentType } from 'react';
import { spacesActions } from '@/store/workspace/spaces/actions';
import { createScreenWorkspace } from '../testing/createScreenWorkspace';
import { ConversationListTabPage } from './ConversationListTabPage';

jest.mock('@/ui/shared/sheet/BottomSheet');

const Stack = createNativeStackNavigator();

it('opens the first folder of the inbox, whichever group it stands in', () => {
  jest.useFakeTimers();
  const { answer, waiting, wrapper } = createScreenWorkspace(
    spacesActions.upsertMany([{ id: 's' }] as never),
    spacesActions.setCurrentItemId('s'),
  );
  render(
    <NavigationContainer>
      <Stack.Navigator>
        <Stack.Screen name="ConversationListTab" component={ConversationListTabPage as ComponentType} />
      </Stack.Navigator>
    </NavigationContainer>,
    { wrapper },
  );
  answer('NavFolderApiService.fetchNavFolders', [
    { id: 'views', items: [] },
    { id: 'inboxes', items: [{ id: 'mine', name: 'My desk' }] },
  ]);
  expect(screen.getAllByText('My desk')).not.toHaveLength(0);
  expect(waiting('EngageFolderApiService.conversations')).toEqual([['s', 'mine', expect.anything()]]);
  jest.useRealTimers();
});
