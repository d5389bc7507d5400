import { createNativeStackNavigator } from '@react-navigation/native-stack';
import { ComposePage } from '../compose/ComposePage';
import { ContactConversationsListPage } from '../engage/ContactConversationsListPage';
import { ContactDetailPage } from '../engage/ContactDetailPage';
import { ContactNotesPage } from '../engage/ContactNotesPage';
import { ConversationDetailResolvePage } from '../engage/ConversationDetailResolvePage';
import { ManageContactDetailPage } from '../engage/ManageContactDetailPage';
import { InstagramSharePage } from '../planner/InstagramSharePage';
import { PostDetailPage } from '../planner/PostDetailPage';
import { PostListPage } from '../planner/PostListPage';
import { TikTokSharePage } from '../planner/TikTokSharePage';
import type { SpaceStackParamList } from '../routes';
import { GalleryPage } from './gallery/GalleryPage';
import { SpaceDashboardPage } from './SpaceDashboardPage';

const Stack = createNativeStackNavigator<SpaceStackParamList>();

/** Every screen that a member uses inside a space. */
export const SpaceStack = ({ initialRouteName = 'Dashboard' }: { initialRouteName?: string }) => (
  <Stack.Navigator
    initialRouteName={initialRouteName as keyof SpaceStackParamList}
    screenOptions={{ headerShown: false }}
  >
    <Stack.Screen name="Dashboard" component={SpaceDashboardPage} />
    <Stack.Screen name="ConversationDetail" component={ConversationDetailResolvePage} />
    {/* A careless swipe must not throw away a post that is being written. */}
    <Stack.Screen name="Compose" component={ComposePage} options={{ gestureEnabled: false }} />
    <Stack.Screen name="ContactDetail" component={ContactDetailPage} />
    <Stack.Screen name="ManageContactDetail" component={ManageContactDetailPage} />
    <Stack.Screen name="ContactConversationsList" component={ContactConversationsListPage} />
    <Stack.Screen name="ContactNotes" component={ContactNotesPage} />
    <Stack.Screen name="PostDetail" component={PostDetailPage} />
    <Stack.Screen name="PostList" component={PostListPage} />
    <Stack.Screen name="Gallery" component={GalleryPage} />
    <Stack.Screen name="InstagramShare" component={InstagramSharePage} />
    <Stack.Screen name="TikTokShare" component={TikTokSharePage} />
  </Stack.Navigator>
);
