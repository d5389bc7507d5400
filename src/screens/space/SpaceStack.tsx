import { createNativeStackNavigator } from '@react-navigation/native-stack';
import { useEffect } from 'react';
import { useAppStore } from '@/store/core/hooks';
import { projectsActions } from '@/store/projects/projects/actions';
import { plannerViewsActions } from '@/store/publish/plannerViews/actions';
import { plannerViewsSelectors } from '@/store/publish/plannerViews/slice';
import { lazyPage } from '../lazyPage';
import { guardPage } from '../PageFailedPage';
import type { SpaceStackParamList } from '../routes';
import { PlannerTabPage, SpaceDashboardPage } from './SpaceDashboardPage';

const laterPages = () => import('../laterPages');
const ComposePage = lazyPage(laterPages, 'ComposePage');
const ContactConversationsListPage = lazyPage(laterPages, 'ContactConversationsListPage');
const ContactDetailPage = lazyPage(laterPages, 'ContactDetailPage');
const ContactNotesPage = lazyPage(laterPages, 'ContactNotesPage');
const ConversationDetailResolvePage = lazyPage(laterPages, 'ConversationDetailResolvePage');
const ManageContactDetailPage = lazyPage(laterPages, 'ManageContactDetailPage');
const InstagramSharePage = lazyPage(laterPages, 'InstagramSharePage');
const PostDetailPage = lazyPage(laterPages, 'PostDetailPage');
const PostListPage = lazyPage(laterPages, 'PostListPage');
const TikTokSharePage = lazyPage(laterPages, 'TikTokSharePage');
const GalleryPage = lazyPage(laterPages, 'GalleryPage');

const Stack = createNativeStackNavigator<SpaceStackParamList>();

/** After the first screen has had the device to itself. */
const PRELOAD_DELAY_MS = 1_500;

/** Every screen that a member uses inside a space. */
export const SpaceStack = ({ initialRouteName = 'Dashboard' }: { initialRouteName?: string }) => {
  const store = useAppStore();
  useEffect(() => {
    const timer = setTimeout(() => {
      // A tap on a conversation shows it at once, and one on the planner too.
      ConversationDetailResolvePage.preload();
      PlannerTabPage.preload();
      // The planner opens its first list only when it knows them.
      store.dispatch(projectsActions.fetchActiveSpaceItems());
      // Read again, lists would be empty, and somebody may have opened one.
      const hasLists = plannerViewsSelectors.stateLoaded(store.getState());
      if (!hasLists) store.dispatch(plannerViewsActions.fetchActiveSpaceItems());
    }, PRELOAD_DELAY_MS);
    return () => clearTimeout(timer);
  }, [store]);
  return (
    <Stack.Navigator
      initialRouteName={initialRouteName as keyof SpaceStackParamList}
      screenOptions={{ headerShown: false }}
      screenLayout={guardPage}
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
};
